#pragma once

#include "engine/base/Json.h"
#include "kit/Module.h"

#include <filesystem>
#include <functional>
#include <map>
#include <variant>

namespace Qel {

// Everything about the player that outlives a restart: numbers, texts and records under fixed keys. What is set counts
// at once and is kept from the next Save on.
//
//     auto player = settings->GetObject<QelPlayerData>("PlayerStorageKey"); // a new record at the first start
//     settings->SetObject("PlayerStorageKey", player);
//     settings->Save();
class QelSettingHelper : public Kit::Module
{
public:
    // Without a path: "settings" in the player's folder. Each Save writes a file of its own, "settings.1" and so on;
    // once it is safely on the disk, all older ones but the last go.
    explicit QelSettingHelper(std::filesystem::path file = {});

    // Reads the newest file that is whole. False when there are some and none is: then the newest is kept as
    // "settings.damaged", and whatever can be read in any of them counts.
    bool Load();
    // Once it has returned true, no crash of the game costs what was set. Doesn't wait for the disk, so any frame can
    // afford it; does nothing when nothing has changed.
    bool Save();
    // False while the disk is full or takes nothing for another reason. What was set since waits for the next Save.
    bool CanSave() const { return mCanSave; }
    void Shutdown() override;

    // For several changes that belong together, such as a purchase and all that it brings: as long as one of these
    // lives, Save only waits for its end. A crash then costs all of them or none.
    //
    //     const QelSettingHelper::Step step(*QelGameEntryBase::Setting);
    class Step
    {
    public:
        explicit Step(QelSettingHelper& settings) : mSettings(&settings) { ++settings.mSteps; }
        ~Step()
        {
            if (mSettings && --mSettings->mSteps == 0)
                mSettings->Save();
        }
        Step(const Step&) = delete;
        Step& operator=(const Step&) = delete;

    private:
        Engine::Ref<QelSettingHelper> mSettings;
    };

    // An empty key is an error everywhere.
    bool HasSetting(const std::string& key) const { return Find(key) != nullptr; }
    bool RemoveSetting(const std::string& key); // false when there was none
    void RemoveAllSettings();
    // Phones don't tell what they keep for a game: always -1, and no names.
    static constexpr int Count() { return -1; }
    static std::vector<std::string> GetAllSettingNames();
    static void GetAllSettingNames(std::vector<std::string>& results) { results = GetAllSettingNames(); }

    // A flag is the number 1 or 0; a value of another kind reads as absent.
    bool GetBool(const std::string& key, bool otherwise = false) const { return GetInt(key, otherwise) != 0; }
    int GetInt(const std::string& key, int otherwise = 0) const;
    float GetFloat(const std::string& key, float otherwise = 0) const;
    std::string GetString(const std::string& key, std::string otherwise = {}) const;
    void SetBool(const std::string& key, bool value) { SetInt(key, value); }
    void SetInt(const std::string& key, int value) { Set(key, value); }
    void SetFloat(const std::string& key, float value) { Set(key, value); }
    void SetString(const std::string& key, std::string value) { Set(key, std::move(value)); }

    // Records are kept as JSON texts. Of one that is damaged, or of another version, each part that can be read counts,
    // and the rest is that of `otherwise`. It is logged, and kept under the key with ".damaged" behind it.
    template <class T>
    T GetObject(const std::string& key, T otherwise = {})
    {
        T record{};
        if (GetObject(key, Engine::TypeOf<T>(), &record))
            return record;
        RescueObject(key, Engine::TypeOf<T>(), &otherwise);
        return otherwise;
    }
    template <class T>
    void SetObject(const std::string& key, const T& record)
    {
        SetObject(key, Engine::TypeOf<T>(), &record);
    }
    // For a large record that changes often: within a step it is written once, at the end or when somebody asks for the
    // setting. What `write` looks at must live as long as the step.
    void SetLater(const std::string& key, std::function<std::string()> write);
    // The same for a type that only the running game knows. False when there was nothing to read, or it was damaged.
    bool GetObject(const std::string& key, const Engine::Type& type, void* record);
    void SetObject(const std::string& key, const Engine::Type& type, const void* record);

private:
    using Setting = std::variant<int, float, std::string>;

    const Setting* Find(const std::string& key) const;
    void Set(const std::string& key, Setting value);
    void WriteDown(const std::string& key);
    void WriteAllDown();
    void RescueObject(const std::string& key, const Engine::Type& type, void* record) const;

    bool Read(const std::filesystem::path& file);
    bool ReadLine(std::string_view& text);
    void Rescue(const std::vector<int>& numbers);
    void RescueRecord(std::string_view line);
    int NextNumber() const;
    std::string Write() const;
    void Flush(int number);

    std::filesystem::path mFile;
    std::map<std::string, Setting> mSettings;
    std::map<std::string, std::function<std::string()>> mUnwritten; // newer than what the settings say
    bool mIsChanged = false;
    int mSteps = 0;      // that aren't over yet
    int mLastNumber = 0; // of the newest file
    int mSafeNumber = 0; // of the newest one that even a power cut would leave
    bool mCanSave = true;
};

}
