#include "game/Modules/UI/Common/Service/Features.h"

#include "engine/base/Log.h"

#include <algorithm>
#include <stdexcept>
#include <string>

namespace Lumara {

std::vector<Feature>& Features::List()
{
    static std::vector<Feature> list;
    return list;
}

const std::vector<Feature>& Features::All()
{
    return List();
}

const Feature& Features::Of(UIFormId form)
{
    static const Feature usual;
    const auto place = std::ranges::find(List(), form, &Feature::form);
    return place == List().end() ? usual : *place;
}

bool Features::IsAnyBusy()
{
    return std::ranges::any_of(List(), [](const Feature& feature) { return feature.isBusy && feature.isBusy(); });
}

void Features::Run(Feature::Do Feature::*moment)
{
    for (const Feature& feature : List()) {
        if (const Feature::Do run = feature.*moment)
            Engine::Guarded(std::string(Engine::NameOf(feature.form)), run);
    }
}

// That happens before anything else, so the game doesn't start with two of one form, of which only one would be asked.
RegisteredFeature::RegisteredFeature(const Feature& feature)
{
    std::vector<Feature>& list = Features::List();
    if (std::ranges::count(list, feature.form, &Feature::form) > 0)
        throw std::logic_error("two features want to answer for " + std::string(Engine::NameOf(feature.form)));
    list.insert(std::ranges::upper_bound(list, feature.form, {}, &Feature::form), feature);
}

}
