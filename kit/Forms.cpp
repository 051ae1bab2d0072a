/*
 * Keeps the open forms of each group in a pile and tells them when their place in it changes. Open
 * fetches an idle instance or builds one, puts it on top and calls OnOpen; Close takes it out and
 * calls OnClose. Both then call the group's Refresh, which works out depth, cover and pause. A
 * closed form waits in mToRecycle for the next Update, then in mIdle until it is opened again or
 * GiveUpIdle destroys it.
 */
#include "kit/Forms.h"

#include "engine/base/Log.h"
#include "engine/layout/Template.h"
#include "engine/scene/Scene.h"

#include <algorithm>

namespace Kit {

using Engine::Guarded;
using Engine::Value;

// --- Form

void Form::OnOpen(const Value&)
{
    SetIsVisible(true);
}

void Form::OnClose(bool, const Value&)
{
    SetIsVisible(false);
}

void Form::OnPause()
{
    SetIsVisible(false);
}

void Form::OnResume()
{
    SetIsVisible(true);
}

void Form::SetIsVisible(bool isVisible)
{
    GetNode()->SetActive(isVisible);
}

// --- FormGroup

void FormGroup::SetDepth(int depth)
{
    mDepth = depth;
    if (mHelper)
        mHelper->SetDepth(depth);
    for (Form* form : mForms)
        form->mDepth = 0; // unknown, so that each is told
    Refresh();
}

Form* FormGroup::Find(const std::string& assetPath) const
{
    const auto place =
        std::find_if(mForms.begin(), mForms.end(), [&](const Form* form) { return form->AssetPath() == assetPath; });
    return place == mForms.end() ? nullptr : *place;
}

std::vector<Form*> FormGroup::FindAll(const std::string& assetPath) const
{
    std::vector<Form*> found;
    std::copy_if(mForms.begin(), mForms.end(), std::back_inserter(found),
                 [&](const Form* form) { return form->AssetPath() == assetPath; });
    return found;
}

// Walks the pile from the top and tells a form only what has changed. With A above B above C,
// where B pauses those below it, A gets depth 3, B gets 2 and is covered, C gets 1 and is covered
// and paused.
void FormGroup::Refresh()
{
    // A callback may open or close forms, which refreshes the group itself; this walk then has nothing left to say.
    const std::vector<Form*> forms = mForms;
    bool isPaused = false, isCovered = false;
    int depth = int(forms.size());
    for (Form* form : forms) {
        if (mForms != forms)
            return;
        // The new value is stored before the callback, so a refresh from inside it doesn't tell
        // the same thing again.
        if (std::exchange(form->mDepth, depth) != depth)
            Guarded(form->GetType().name, [&] { form->OnDepthChanged(mDepth, depth); });
        if (std::exchange(form->mIsCovered, isCovered) != isCovered)
            Guarded(form->GetType().name, [&] { isCovered ? form->OnCover() : form->OnReveal(); });
        if (std::exchange(form->mIsPaused, isPaused) != isPaused)
            Guarded(form->GetType().name, [&] { isPaused ? form->OnPause() : form->OnResume(); });
        isCovered = true;
        isPaused = isPaused || form->mPausesCovered;
        --depth;
    }
}

// --- Forms

FormGroup* Forms::AddGroup(const std::string& name, int depth)
{
    auto group = std::make_unique<FormGroup>();
    group->mName = name;
    group->mNode = Engine::Node::Create(name, mRoot);
    group->mNode->Stretch();
    if (const Engine::ComponentType* type = Engine::ComponentType::Find(mHelperName))
        group->mHelper = dynamic_cast<FormGroupHelper*>(group->mNode->Add(*type));
    mGroups.push_back(std::move(group));
    mGroups.back()->SetDepth(depth);
    return mGroups.back().get();
}

FormGroup* Forms::Group(const std::string& name) const
{
    for (const auto& group : mGroups) {
        if (group->Name() == name)
            return group.get();
    }
    return nullptr;
}

int Forms::Open(const std::string& assetPath, const std::string& groupName, bool pausesCovered, Value userData)
{
    // Taken before anything can fail, so that the failure event carries the same id that the
    // caller gets.
    const int serialId = ++mLastSerialId;
    FormGroup* group = Group(groupName);
    if (!group) {
        Fail({serialId, assetPath, groupName, "there is no group of that name", userData});
        return serialId;
    }
    // A list and not a set: a form may open its own layout again from OnInit or OnOpen, and each
    // opening removes one entry.
    mOpening.push_back(assetPath);
    ++mOpenings[assetPath];
    Form* form = nullptr;
    Guarded(assetPath, [&] { form = Instance(assetPath, *group, userData); });
    if (form) {
        form->mSerialId = serialId;
        form->mPausesCovered = pausesCovered;
        form->mIsPaused = form->mIsCovered = false;
        // Refresh gives depths from 1, so a reused form hears its depth even if it is the same as
        // last time.
        form->mDepth = 0;
        group->mForms.insert(group->mForms.begin(), form);
        // The list has the uppermost first and the node tree has it last, so both must change
        // together.
        form->GetNode()->SetAsLastSibling();
        Guarded(form->GetType().name, [&] { form->OnOpen(userData); });
        group->Refresh();
    } else {
        Fail({serialId, assetPath, groupName, "there is no layout with a form in it", userData});
    }
    mOpening.erase(std::find(mOpening.begin(), mOpening.end(), assetPath));
    return serialId;
}

// One that was closed before, or a new one.
Form* Forms::Instance(const std::string& assetPath, FormGroup& group, const Value& userData)
{
    auto& idle = mIdle[assetPath];
    while (!idle.empty()) {
        Form* form = idle.back().form;
        idle.pop_back();
        if (!form)
            continue;
        form->GetNode()->SetParent(group.GetNode());
        form->mGroup = &group;
        return form;
    }
    if (!Engine::Templates::Has(assetPath))
        return nullptr;
    Engine::Node* node = Engine::Templates::Instantiate(assetPath, group.GetNode());
    Form* form = node->Get<Form>();
    if (!form) {
        node->Destroy();
        return nullptr;
    }
    form->mAssetPath = assetPath;
    form->mGroup = &group;
    Guarded(form->GetType().name, [&] { form->OnInit(userData); });
    return form;
}

void Forms::Fail(UnopenedForm form)
{
    Engine::LogError("form " + form.assetPath + " can't be opened in group " + form.groupName + ": " + form.message);
    OpenFormFailure::Fire(this, std::move(form));
}

void Forms::Close(Form* form, Value userData)
{
    Close(form, false, userData);
}

void Forms::Close(int serialId, Value userData)
{
    if (Form* form = Find(serialId))
        Close(form, false, userData);
}

void Forms::CloseAll(Value userData)
{
    for (Form* form : All())
        Close(form, false, userData);
}

void Forms::Close(Form* form, bool isShutdown, const Value& userData)
{
    if (!form || !form->IsOpen())
        return;
    FormGroup& group = *form->mGroup;
    // Off the pile and without an id before OnClose runs: a Close of the same form from there then
    // returns at once.
    std::erase(group.mForms, form);
    form->mSerialId = 0;
    Guarded(form->GetType().name, [&] { form->OnClose(isShutdown, userData); });
    // Not idle before the next Update, so an opening until then can't take up an instance that
    // hasn't had its OnRecycle.
    mToRecycle.emplace_back(form);
    group.Refresh();
}

void Forms::Refocus(Form* form, Value userData)
{
    if (!form || !form->IsOpen())
        return;
    auto& forms = form->mGroup->mForms;
    // Moves the form to the front and keeps the others in order: A, B, C becomes C, A, B for C.
    std::rotate(forms.begin(), std::find(forms.begin(), forms.end(), form),
                std::find(forms.begin(), forms.end(), form) + 1);
    form->GetNode()->SetAsLastSibling();
    form->mGroup->Refresh();
    Guarded(form->GetType().name, [&] { form->OnRefocus(userData); });
}

bool Forms::IsLoading(const std::string& assetPath) const
{
    return std::find(mOpening.begin(), mOpening.end(), assetPath) != mOpening.end();
}

Form* Forms::Find(const std::string& assetPath) const
{
    for (const auto& group : mGroups) {
        if (Form* form = group->Find(assetPath))
            return form;
    }
    return nullptr;
}

Form* Forms::Find(int serialId) const
{
    for (Form* form : All()) {
        if (form->SerialId() == serialId)
            return form;
    }
    return nullptr;
}

std::vector<Form*> Forms::FindAll(const std::string& assetPath) const
{
    std::vector<Form*> found = All();
    std::erase_if(found, [&](const Form* form) { return form->AssetPath() != assetPath; });
    return found;
}

std::vector<Form*> Forms::All() const
{
    std::vector<Form*> all;
    for (const auto& group : mGroups)
        all.insert(all.end(), group->mForms.begin(), group->mForms.end());
    return all;
}

void Forms::Update(float seconds, float realSeconds)
{
    for (Form* form : std::exchange(mToRecycle, {})) {
        if (!form || form->IsOpen())
            continue;
        Guarded(form->GetType().name, [&] { form->OnRecycle(); });
        const double openings = mOpenings[form->AssetPath()];
        // The wait grows with the square of the openings of this layout: at a patience of 60
        // seconds, one opening gives 60 and three give 540.
        mIdle[form->AssetPath()].push_back({form, mTime + double(mPatience) * openings * openings});
    }
    mTime += double(realSeconds);
    GiveUpIdle();
    for (Form* form : All()) {
        // All() is a copy, so a form closed by an earlier OnUpdate is still in it and must be
        // passed over.
        if (form->IsOpen() && !form->mIsPaused)
            Guarded(form->GetType().name, [&] { form->OnUpdate(seconds, realSeconds); });
    }
}

// One a frame.
void Forms::GiveUpIdle()
{
    constexpr int Many = 6;
    std::vector<Idle>* first = nullptr;
    int count = 0;
    for (auto& [path, idle] : mIdle) {
        count += int(idle.size());
        // New ones join at the back and reuse takes from there, so the front has lain longest and
        // is the only one to compare.
        if (!idle.empty() && (!first || idle.front().until < first->front().until))
            first = &idle;
    }
    // Up to six may wait out their time; from the seventh on, the one due first goes at once,
    // early or not.
    if (!first || (count <= Many && mTime < first->front().until))
        return;
    Form* form = first->front().form;
    first->erase(first->begin());
    if (!form)
        return;
    const std::string path = form->AssetPath();
    form->GetNode()->Destroy();
    // The layout stays as long as an instance is open or idle.
    if (first->empty() && !Has(path))
        Engine::Templates::Forget(path);
}

void Forms::Shutdown()
{
    // Closed before the nodes go, so that OnClose still finds its own.
    for (Form* form : All())
        Close(form, true, {});
    for (const auto& group : mGroups)
        group->mNode->Destroy();
    mGroups.clear();
    mIdle.clear();
}

}
