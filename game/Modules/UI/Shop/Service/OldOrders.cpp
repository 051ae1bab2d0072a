/*
 * Moves the notes of older games out of the settings into a list for the order book. Take tries
 * each item's number as a payment, ReadPromise finds out which form sold it and what was promised,
 * and at the end the old keys are deleted. So the result has to be kept by the caller: a later
 * call finds nothing.
 */
#include "game/Modules/UI/Shop/Service/OldOrders.h"

#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Value.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Model/QelSerializableList.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"
#include "game/Modules/UI/Shop/Service/ShopItems.h"

namespace Lumara {

namespace {

// Who noted under which key, and how that is said today.
constexpr struct
{
    const char* key;
    UIFormId form;
    // Doubled braces stand for single ones: a noted 7 becomes {"id":7} for the second book and
    // plain 7 for the others.
    const char* promise;
} Books[] = {{"PushGiftSoldAs", UIFormId::PushGiftForm, "{0}"},
             {"InfiniteGiftSoldAs", UIFormId::InfiniteGiftForm, "{{\"id\":{0}}}"},
             {"PastGiftSoldAs", UIFormId::PastGiftForm, "{0}"}};
constexpr const char* OtherPacks = "ContPurSoldInstead";

Qel::QelSettingHelper& Settings()
{
    return *Qel::QelGameEntryBase::Setting;
}

// What the item stood for, if it stood for something.
void ReadPromise(OldOrders::Note& note)
{
    const std::string item = std::to_string(note.item->InfoId());
    const std::string owner = Settings().GetString("SoldAsOwner" + item);
    for (const auto& [key, form, promise] : Books) {
        // A noted owner rules out the other books. Without one all are tried, and the last that
        // knows the item wins.
        if (!owner.empty() && owner != key)
            continue;
        const Engine::Value noted = Engine::ParseJson(Settings().GetString(key, "{}"));
        if (noted[item].IsNone())
            continue;
        note.source = form;
        note.promise = Engine::Format(promise, Engine::ToJson(noted[item]));
    }
    // Looked at last, so this form takes precedence over one from the books.
    if (Settings().GetObject<Qel::QelSerializableList<int>>(OtherPacks).Contains(note.item->InfoId()))
        note.source = UIFormId::ContPurForm;
}

}

std::vector<OldOrders::Note> OldOrders::Take(const ShopItems& items)
{
    std::vector<Note> notes;
    for (const auto& item : items.mQelShopDataList) {
        const std::string key = "ShopSoldAs" + std::to_string(item->InfoId());
        // Read before the next line deletes the key. ShopSoldAs12 with the value 5 means that
        // payment 12 was for item 5.
        Note note{item->InfoId(), items.GetShopData(Settings().GetInt(key)), UIFormId::ShopForm, {}};
        if (!Settings().RemoveSetting(key) || !note.item)
            continue;
        Engine::Guarded("an older order", [&note] { ReadPromise(note); });
        if (note.item != item.get() || note.source != UIFormId::ShopForm) // or else the price says it all
            notes.push_back(std::move(note));
    }
    // Not inside the loop above: two payments may stand for the same item and both need its owner
    // and its book.
    for (const auto& item : items.mQelShopDataList)
        Settings().RemoveSetting("SoldAsOwner" + std::to_string(item->InfoId()));
    for (const auto& book : Books)
        Settings().RemoveSetting(book.key);
    Settings().RemoveSetting(OtherPacks);
    return notes;
}

}
