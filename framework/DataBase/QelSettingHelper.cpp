/*
 * Holds the settings in memory and writes them as numbered files, each complete in itself. Load
 * takes the newest file that passes its checksum, then tries older ones, and at last picks whole
 * lines out of the damaged ones. Setting a value only marks a change; Save turns everything into
 * one text, writes it under the next number and has a worker flush it. When that has succeeded,
 * mSafeNumber moves up, which decides what a later flush may delete. Records from SetLater wait in
 * mUnwritten until their key is looked up or Save writes them down.
 */
#include "framework/DataBase/QelSettingHelper.h"

#include "engine/base/Files.h"
#include "engine/base/Gzip.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/base/Workers.h"
#include "framework/Util/QelTimeUtils.h"

#include <algorithm>
#include <charconv>
#include <optional>
#include <stdexcept>

namespace Qel {

using namespace Engine;

namespace {

// A file begins with the checksum of all that follows. Then comes a line for each setting: its kind (i, f or t), the
// lengths of key and value, both of them, and the checksum of all that (older files have none there).
constexpr std::string_view Head = "settings 0000000000\n";

// to_chars gives the shortest digits that read back as the same number, whatever the locale; 32
// characters are enough for the integers and floats passed here.
std::string ToText(auto number)
{
    char digits[32];
    return std::string(digits, std::to_chars(digits, digits + sizeof digits, number).ptr);
}

// The number 25 under "gold" becomes "i 4 2 gold 25 " and the checksum. The lengths in front let
// keys and values contain blanks and line breaks. The right side of += is evaluated first, so the
// checksum covers the line up to the end of the value, without the blank behind it; ReadLine
// checks the same span.
void AppendLine(std::string& content, char kind, std::string_view key, std::string_view value)
{
    const std::size_t start = content.size();
    content += kind;
    (content += ' ') += ToText(key.size());
    (content += ' ') += ToText(value.size());
    (content += ' ') += key;
    (content += ' ') += value;
    (content += ' ') += ToText(Crc32(std::string_view(content).substr(start)));
    content += '\n';
}

// Far enough below the largest int that adding one to a file's number can't overflow.
constexpr int LargestNumber = 1'000'000'000;

std::filesystem::path Numbered(const std::filesystem::path& file, int number)
{
    return file.string() + '.' + std::to_string(number);
}

// Of the files that there are, the newest first.
std::vector<int> NumbersOf(const std::filesystem::path& file)
{
    std::vector<int> numbers;
    const std::string start = file.filename().string() + '.';
    for (const std::string& name : Files::List(file.parent_path())) {
        if (!name.starts_with(start))
            continue;
        // "settings.damaged" begins the same way, but has no number and drops out here.
        if (const auto number = ParseInt(std::string_view(name).substr(start.size())))
            numbers.push_back(*number);
    }
    std::sort(numbers.rbegin(), numbers.rend());
    return numbers;
}

// Reads back whatever was written, "nan" and "inf" too: no single value may cost the others.
float ToFloat(std::string_view text)
{
    // Stays 0 when the text is no number, so a damaged fraction never refuses its line.
    float number = 0;
    std::from_chars(text.data(), text.data() + text.size(), number);
    return number;
}

// Cuts off the text up to `end` and drops `end` itself: "i 4 2" gives "i" and leaves "4 2".
// Without an `end`, the word is all that remains and the text becomes empty.
std::string_view TakeWord(std::string_view& text, char end)
{
    const std::size_t length = std::min(text.find(end), text.size());
    const std::string_view word = text.substr(0, length);
    text.remove_prefix(std::min(length + 1, text.size()));
    return word;
}

// None when the length isn't one, or more than there is.
std::optional<std::string_view> TakeBytes(std::string_view& text, std::string_view length)
{
    const auto size = ParseLong(length);
    // The negative ones must go first, as the cast would turn them into huge lengths.
    if (!size || *size < 0 || std::uint64_t(*size) > text.size())
        return std::nullopt;
    const std::string_view bytes = text.substr(0, std::size_t(*size));
    text.remove_prefix(bytes.size());
    return bytes;
}

}

QelSettingHelper::QelSettingHelper(std::filesystem::path file)
    : mFile(file.empty() ? Folders::Persistent() / "settings" : std::move(file))
{
    // Goes from the lowest number to the highest, so that mLastNumber ends at the newest file.
    // With files 7 and 2000000000, the second one is renamed to 8 and still counts as newer.
    const std::vector<int> numbers = NumbersOf(mFile);
    // Nobody saves so often that the numbers come to an end. A file that says so takes its place behind the others.
    for (auto number = numbers.rbegin(); number != numbers.rend(); ++number) {
        mLastNumber = *number <= LargestNumber ? *number : NextNumber();
        if (mLastNumber != *number)
            Guarded("a number without end",
                    [&] { std::filesystem::rename(Numbered(mFile, *number), Numbered(mFile, mLastNumber)); });
    }
}

// Something else may lie where the next file belongs.
int QelSettingHelper::NextNumber() const
{
    int number = mLastNumber + 1;
    // With an error code, a failing query counts as "no directory" and ends the loop instead of
    // throwing.
    std::error_code error;
    while (std::filesystem::is_directory(Numbered(mFile, number), error))
        ++number;
    return number;
}

const QelSettingHelper::Setting* QelSettingHelper::Find(const std::string& key) const
{
    if (key.empty())
        throw std::invalid_argument("Setting name is invalid.");
    // A record that still waits is newer than the one in mSettings, so even a mere look must write
    // it down first.
    if (!mUnwritten.empty())
        const_cast<QelSettingHelper*>(this)->WriteDown(key);
    const auto place = mSettings.find(key);
    return place == mSettings.end() ? nullptr : &place->second;
}

void QelSettingHelper::SetLater(const std::string& key, std::function<std::string()> write)
{
    if (mSteps == 0)
        SetString(key, write());
    else
        mUnwritten.insert_or_assign(key, std::move(write));
}

void QelSettingHelper::WriteDown(const std::string& key)
{
    // Taking the entry out before calling it matters: SetString comes back here through Find, and
    // would otherwise run it again. When it throws, the entry is gone and the older setting stays.
    if (const auto unwritten = mUnwritten.extract(key))
        SetString(key, unwritten.mapped()());
}

void QelSettingHelper::WriteAllDown()
{
    // Each turn removes one entry, even when writing it fails, so the loop ends. The key is copied
    // because its entry leaves the map meanwhile.
    while (!mUnwritten.empty())
        Guarded("writing a record", [&] { WriteDown(std::string(mUnwritten.begin()->first)); });
}

void QelSettingHelper::Set(const std::string& key, Setting value)
{
    // What is set now replaces a waiting record; otherwise Find would first write down something
    // out of date.
    mUnwritten.erase(key);
    const Setting* old = Find(key);
    // An equal value causes no new file. The kind is compared too: the int 1 and the float 1
    // differ.
    if (old && *old == value)
        return;
    mSettings.insert_or_assign(key, std::move(value));
    mIsChanged = true;
}

bool QelSettingHelper::RemoveSetting(const std::string& key)
{
    // Find also writes down a record that only waits, so that one counts as present and is removed
    // with the rest.
    if (!Find(key))
        return false;
    mSettings.erase(key);
    mIsChanged = true;
    return true;
}

void QelSettingHelper::RemoveAllSettings()
{
    // Must be determined before the map is emptied; an earlier change that isn't saved yet stays
    // marked.
    mIsChanged = mIsChanged || !mSettings.empty();
    mSettings.clear();
    mUnwritten.clear();
}

std::vector<std::string> QelSettingHelper::GetAllSettingNames()
{
    LogWarning("GetAllSettingNames is not supported.");
    return {};
}

int QelSettingHelper::GetInt(const std::string& key, int otherwise) const
{
    // get_if gives null for a null pointer as well as for another kind, so both cases end at the
    // default.
    const int* value = std::get_if<int>(Find(key));
    return value ? *value : otherwise;
}

float QelSettingHelper::GetFloat(const std::string& key, float otherwise) const
{
    const float* value = std::get_if<float>(Find(key));
    return value ? *value : otherwise;
}

std::string QelSettingHelper::GetString(const std::string& key, std::string otherwise) const
{
    const std::string* value = std::get_if<std::string>(Find(key));
    return value ? *value : std::move(otherwise);
}

bool QelSettingHelper::GetObject(const std::string& key, const Type& type, void* record)
{
    const std::string* text = std::get_if<std::string>(Find(key));
    if (!text)
        return false;
    try {
        FromJson(type, *text, record);
        return true;
    } catch (const std::exception& error) {
        LogError("the setting " + key + " can't be read as it is: " + error.what());
        // The text also stays under its own key, where RescueObject looks for it next. The record
        // may be half filled by now, which is why the template drops it and fills the default
        // instead.
        SetString(key + ".damaged", *text);
        return false;
    }
}

void QelSettingHelper::RescueObject(const std::string& key, const Type& type, void* record) const
{
    if (const std::string* text = std::get_if<std::string>(Find(key)))
        RescueJson(type, *text, record);
}

void QelSettingHelper::SetObject(const std::string& key, const Type& type, const void* record)
{
    SetString(key, ToJson(type, record, JsonForm::Object));
}

bool QelSettingHelper::Load()
{
    mSettings.clear();
    mIsChanged = false;
    const std::vector<int> numbers = NumbersOf(mFile);
    // Newest first; Read empties mSettings when it fails, so nothing of a refused file mixes with
    // an older one.
    for (const int number : numbers) {
        if (Read(Numbered(mFile, number))) {
            Flush(number); // the last run may have ended before it was on the disk
            return true;
        }
    }
    // No files at all means a first start, not a loss.
    if (numbers.empty())
        return true;
    Rescue(numbers);
    return false;
}

bool QelSettingHelper::Read(const std::filesystem::path& file)
{
    try {
        const std::string content = Files::Read(file);
        std::string_view rest = content;
        const std::string_view head = rest.substr(0, Head.size());
        rest.remove_prefix(head.size());
        // A file shorter than the head is caught first. A checksum that can't be parsed is an
        // empty optional, which differs from any number and so counts as damage.
        if (head.size() < Head.size() || ParseLong(head.substr(Head.find('0'), 10)) != Crc32(rest))
            throw std::runtime_error("it is damaged");
        while (!rest.empty()) {
            if (!ReadLine(rest))
                throw std::runtime_error("it isn't of this game");
        }
        return true;
    } catch (const std::exception& error) {
        LogError(file.string() + " can't be used: " + error.what());
        mSettings.clear();
        return false;
    }
}

// Takes a line off the text, unless it isn't whole.
bool QelSettingHelper::ReadLine(std::string_view& text)
{
    // Works on a copy: `text` moves on only when the whole line was good, so Rescue still has the
    // damaged line in hand.
    std::string_view rest = text;
    const std::string_view kind = TakeWord(rest, ' ');
    const std::string_view keyLength = TakeWord(rest, ' ');
    const std::string_view valueLength = TakeWord(rest, ' ');
    const auto key = TakeBytes(rest, keyLength);
    // The key must be followed directly by a blank. With a length of 3 for "gold", the "d" would
    // be left over and the line refused.
    const bool isParted = TakeWord(rest, ' ').empty();
    const auto value = TakeBytes(rest, valueLength);
    if (!key || key->empty() || !isParted || !value)
        return false;
    const std::string_view line = text.substr(0, text.size() - rest.size());
    const std::string_view checksum = TakeWord(rest, '\n');
    if (!checksum.empty() && ParseLong(checksum) != Crc32(line))
        return false;

    Setting setting;
    if (kind == "t")
        setting = std::string(*value);
    else if (kind == "f")
        setting = ToFloat(*value);
    else if (const auto number = ParseInt(*value); number && kind == "i")
        setting = *number;
    else
        return false;
    // A later line replaces an earlier one with the same key; Rescue relies on this when it reads
    // the oldest file first.
    mSettings.insert_or_assign(std::string(*key), std::move(setting));
    text = rest;
    return true;
}

// Most of what the player had is better than nothing.
void QelSettingHelper::Rescue(const std::vector<int>& numbers)
{
    std::vector<std::string> contents;
    for (const int number : numbers)
        Guarded("rescuing settings", [&] { contents.push_back(Files::Read(Numbered(mFile, number))); });
    std::vector<std::string_view> damaged;
    for (auto content = contents.rbegin(); content != contents.rend(); ++content) { // what is newer counts
        for (std::string_view rest = *content; !rest.empty();) {
            if (ReadLine(rest))
                continue;
            // These views point into `contents`, which must not change until the records are
            // rescued.
            damaged.push_back(rest);
            TakeWord(rest, '\n'); // the next one may be whole again
        }
    }
    // Backwards, so the newest come first: RescueRecord never replaces a key, neither one from a
    // whole line nor one rescued before.
    for (auto line = damaged.rbegin(); line != damaged.rend(); ++line)
        RescueRecord(*line);
    mIsChanged = true;
    if (!contents.empty())
        Guarded("keeping damaged settings", [&] { Files::Write(mFile.string() + ".damaged", contents.front()); });
}

// Whoever reads a record takes what is left of it.
void QelSettingHelper::RescueRecord(std::string_view line)
{
    const std::string_view kind = TakeWord(line, ' ');
    const std::string_view keyLength = TakeWord(line, ' ');
    const auto valueLength = ParseLong(TakeWord(line, ' '));
    const auto key = TakeBytes(line, keyLength);
    if (kind != "t" || !key || key->empty() || !valueLength || !line.starts_with(" {"))
        return;
    // The length is cut to what is there: of "t 2 7 ab {"x":1" the six characters behind the key
    // are kept, and GetObject later takes what it can from them.
    mSettings.try_emplace(std::string(*key), std::string(line.substr(1, std::size_t(*valueLength))));
}

std::string QelSettingHelper::Write() const
{
    std::size_t size = Head.size();
    for (const auto& [key, setting] : mSettings) {
        const auto* text = std::get_if<std::string>(&setting);
        size += key.size() + (text ? text->size() : 0) + 40;
    }
    std::string content;
    content.reserve(size);
    content = Head;
    for (const auto& [key, setting] : mSettings) {
        if (const int* whole = std::get_if<int>(&setting))
            AppendLine(content, 'i', key, ToText(*whole));
        else if (const float* fraction = std::get_if<float>(&setting))
            AppendLine(content, 'f', key, ToText(*fraction));
        else
            AppendLine(content, 't', key, std::get<std::string>(setting));
    }
    // Overwrites the last zeros of the head: 12345 has five digits, starts at 20 - 1 - 5 = 14 and
    // gives "settings 0000012345". Ten places hold any 32-bit checksum.
    const std::string checksum = ToText(Crc32(std::string_view(content).substr(Head.size())));
    content.replace(Head.size() - 1 - checksum.size(), checksum.size(), checksum);
    return content;
}

bool QelSettingHelper::Save()
{
    // The last Step to end calls Save again, so nothing is lost by returning here.
    if (mSteps > 0)
        return true;
    // Has to come before the check, since writing records down is what may set mIsChanged.
    WriteAllDown();
    if (!mIsChanged)
        return true;
    QelTimeUtils::Keep(*this);
    try {
        const std::string content = Write();
        const int number = NextNumber();
        // The number and the flag change only after this has returned; if it throws, the next Save
        // tries again with everything.
        Files::WriteSoon(Numbered(mFile, number), content);
        mLastNumber = number;
        mIsChanged = false;
        Flush(mLastNumber);
        return true;
    } catch (const std::exception& error) {
        if (std::exchange(mCanSave, false)) // the next attempts will say the same
            LogError(std::string("settings can't be saved: ") + error.what());
        return false;
    }
}

void QelSettingHelper::Flush(int number)
{
    const auto problem = std::make_shared<std::string>();
    // Runs on a worker, so it takes copies instead of `this` and passes an error on through
    // `problem`. If 5 was safe and 6 is being flushed, files below 5 go and both 5 and 6 stay; if
    // the flush fails, none go.
    const auto flush = [problem, number, file = mFile, safeNumber = mSafeNumber] {
        try {
            Files::Flush(Numbered(file, number));
            for (const int old : NumbersOf(file)) {
                if (old < safeNumber)
                    Files::Remove(Numbered(file, old));
            }
        } catch (const std::exception& error) {
            *problem = error.what();
        }
    };
    const auto finish = [this, problem, number] {
        // A newer file is already safe, so even a failure of this one no longer matters.
        if (number < mSafeNumber) // out of date, and maybe removed
            return;
        mCanSave = problem->empty();
        if (mCanSave) {
            mSafeNumber = number;
            return;
        }
        LogError(*problem);
        mIsChanged = true; // so that the next Save tries again
    };
    Workers::Run(flush, {this, finish});
}

void QelSettingHelper::Shutdown()
{
    // A step that is still open would make Save return without writing.
    mSteps = 0;
    Save();
    // There may be no time left for the worker, so this one waits for the disk itself.
    if (mLastNumber > mSafeNumber)
        Guarded("saving settings", [&] { Files::Flush(Numbered(mFile, mLastNumber)); });
}

}
