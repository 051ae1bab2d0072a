/*
 * Turns the contents of a table file into rows, whether the file is tabbed text or packed binary.
 * ReadTable bounds the size and picks a source by the file name. TextRows and BinaryRows offer the
 * same set of calls, so the templates below them serve both. ReadRows walks the rows, ParseDataRow
 * adds each one under its id, and ReadCell writes every column straight into the field of the new
 * row. A source keeps a position that only moves forward, so cells must be read in the order in
 * which they are stored. Faults travel as exceptions up to ReadRows, which puts file, place and
 * column in front.
 */
#include "kit/TableReader.h"

#include "engine/base/ByteReader.h"
#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"

#include <algorithm>
#include <stdexcept>

namespace Kit {

using namespace Engine;

namespace {

constexpr char DataSplitSeparators = '\t', DataTrimSeparators = '"'; // between cells, and around them
constexpr std::string_view Utf8Mark = "\xEF\xBB\xBF";                // some editors put it in front of a text

// Unwraps what a parser returned. The message quotes the cell, as in "abc" is not a whole number,
// and leaves the place to ReadRows, which alone knows it.
template <class T>
T Checked(std::optional<T> value, std::string_view cell, const char* wanted)
{
    if (!value)
        throw std::runtime_error(Format("\"{0}\" is not {1}", cell, wanted));
    return *value;
}

// Splits at either separator, which may be mixed: "1|2,3" has two of them, reserves room for three
// and gives 1, 2, 3. The piece after the last separator is parsed too, so n separators stand for n
// + 1 numbers.
std::vector<int> ReadList(std::string_view cell)
{
    std::vector<int> numbers;
    numbers.reserve(1 +
                    std::size_t(std::count_if(cell.begin(), cell.end(), [](char c) { return c == ',' || c == '|'; })));
    for (;;) {
        const std::size_t end = cell.find_first_of(",|");
        const std::string_view number = cell.substr(0, end);
        numbers.push_back(Checked(ParseInt(number, NumberStyle::Groups), number, "a whole number"));
        if (end == std::string_view::npos)
            return numbers;
        cell.remove_prefix(end + 1);
    }
}

// Holds only views, so the content must outlive it. Next sets mLine to a whole line, and Cell then
// eats it from the front.
class TextRows
{
public:
    explicit TextRows(std::string_view content)
        : mRest(content.substr(content.starts_with(Utf8Mark) ? Utf8Mark.size() : 0))
    {
    }

    // Counts comments and empty lines as well. It only sizes the reservation, so a wrong guess
    // costs memory or time, not rows.
    std::size_t Estimate() const { return std::size_t(std::count(mRest.begin(), mRest.end(), '\n')) + 1; }
    std::string Place() const { return "line " + std::to_string(mNumber); }

    bool Next()
    {
        while (!mRest.empty()) {
            const std::size_t end = std::min(mRest.find_first_of("\r\n"), mRest.size());
            mLine = mRest.substr(0, end);
            // Takes the line end along: two characters for "\r\n", one for a lone "\r" or "\n".
            // The outer min covers a last line without an end, where end + 1 would lie past the
            // text.
            mRest.remove_prefix(std::min(end + (mRest.substr(end, 2) == "\r\n" ? 2 : 1), mRest.size()));
            // Skipped lines are counted too, so the number in a message is the one an editor
            // shows.
            ++mNumber;
            mIsAtEnd = false;
            if (!mLine.empty() && mLine.front() != '#' && !mLine.starts_with("\"#"))
                return true;
        }
        return false;
    }

    void Skip(int cells)
    {
        for (int i = 0; i < cells; ++i)
            Cell();
    }

    int ReadInt()
    {
        const std::string_view cell = Cell();
        return Checked(ParseInt(cell), cell, "a whole number");
    }
    float ReadFloat()
    {
        const std::string_view cell = Cell();
        return Checked(ParseFloat(cell, NumberStyle::Groups), cell, "a number");
    }
    double ReadDouble()
    {
        const std::string_view cell = Cell();
        return Checked(ParseDouble(cell, NumberStyle::Groups), cell, "a number");
    }
    bool ReadBool()
    {
        const std::string_view cell = Cell();
        return Checked(ParseBool(cell), cell, "True or False");
    }
    // Spreadsheets put quotes around cells, and double those inside.
    std::string ReadText()
    {
        // Cell strips the quotes, so whether there were some must be seen beforehand. The cell "a
        // ""b"" c" in quotes becomes a "b" c, while doubled quotes in a cell that doesn't begin
        // with one stay as they are.
        const std::string_view before = mLine;
        std::string text(Cell());
        return before.starts_with(DataTrimSeparators) ? Replace(std::move(text), "\"\"", "\"") : text;
    }

private:
    std::string_view Cell()
    {
        // An empty last cell and a missing one both leave mLine empty, and this flag tells them
        // apart: "a" followed by a tab gives "a", then an empty cell, and only the third call
        // throws.
        if (mIsAtEnd)
            throw std::runtime_error("the line ends before it");
        const std::size_t end = mLine.find(DataSplitSeparators);
        std::string_view cell = mLine.substr(0, end);
        mIsAtEnd = end == std::string_view::npos;
        mLine.remove_prefix(mIsAtEnd ? mLine.size() : end + 1);
        while (cell.starts_with(DataTrimSeparators))
            cell.remove_prefix(1);
        while (cell.ends_with(DataTrimSeparators))
            cell.remove_suffix(1);
        return cell;
    }

    std::string_view mRest, mLine;
    bool mIsAtEnd = false;
    int mNumber = 0;
};

// Each row is cut out by its length first and read through mRow, so bytes left over after the last
// known column are passed by and the next row still starts in the right place.
class BinaryRows
{
public:
    explicit BinaryRows(std::string_view content) : mRest(content) {}

    // The number of rows can't be known without walking through all of them, so nothing is
    // reserved.
    std::size_t Estimate() const { return 0; }
    std::string Place() const { return "row " + std::to_string(mNumber); }

    bool Next()
    {
        if (mRest.IsAtEnd())
            return false;
        ++mNumber;
        mRow = ByteReader(mRest.Take(mRest.ReadPacked()));
        return true;
    }

    void Skip(int) {} // only text files have cells that nobody reads

    int ReadInt() { return int(mRow.ReadPacked()); }
    float ReadFloat() { return mRow.Read<float>(); }
    double ReadDouble() { return mRow.Read<double>(); }
    bool ReadBool() { return mRow.Read<std::uint8_t>() != 0; }
    std::string_view ReadText() { return mRow.Take(mRow.ReadPacked()); }

private:
    ByteReader mRest, mRow{{}};
    int mNumber = 0;
};

// The caller must pass a value that really has the type described, as the casts don't check it.
template <class Source>
void ReadCell(Source& source, const Type& type, void* value)
{
    switch (type.kind) {
    case TypeKind::Int32:
        *static_cast<int*>(value) = source.ReadInt();
        return;
    case TypeKind::Float:
        *static_cast<float*>(value) = source.ReadFloat();
        return;
    case TypeKind::Double:
        *static_cast<double*>(value) = source.ReadDouble();
        return;
    case TypeKind::Bool:
        *static_cast<bool*>(value) = source.ReadBool();
        return;
    case TypeKind::Text:
        *static_cast<std::string*>(value) = source.ReadText();
        return;
    case TypeKind::List:
        // Types are told apart by the address of their description. A list of anything but int
        // falls through to the error.
        if (&type == &TypeOf<std::vector<int>>()) {
            *static_cast<std::vector<int>*>(value) = ReadList(source.ReadText());
            return;
        }
        [[fallthrough]];
    default:
        throw std::logic_error("no table has columns of this type");
    }
}

// `column` names the one that is being read, for whoever has to report a fault in it.
template <class Source>
void ParseDataRow(Source& source, const std::vector<const Member*>& columns, TableRows& rows, std::string_view& column)
{
    // The row is added before its columns are read, so a fault further on leaves a half-filled row
    // behind. Whoever calls ReadTable has to drop the rows when it throws.
    source.Skip(1);
    const int id = source.ReadInt();
    void* row = rows.Add(id);
    if (!row)
        throw std::runtime_error(Format("{0} stands twice", id));
    // Two cells are gone by now, the unread one and the id. A FirstCell of 3 therefore skips one
    // more, the usual 2 none.
    source.Skip(rows.FirstCell() - 2);
    for (const Member* member : columns) {
        column = member->name;
        ReadCell(source, member->type(), member->Field(row));
    }
}

template <class Source>
void ReadRows(std::string_view fileName, Source source, TableRows& rows)
{
    std::vector<const Member*> columns;
    for (const Member& member : rows.Columns().Members()) {
        if (member.role == MemberRole::Field)
            columns.push_back(&member);
    }
    rows.Reserve(source.Estimate());
    std::string_view column;
    try {
        // The name is set back before every row, so that a fault in finding the row or in its id
        // isn't blamed on the last column of the row before.
        while (column = "Id", source.Next())
            ParseDataRow(source, columns, rows, column);
    } catch (const std::exception& error) {
        throw std::runtime_error(Format("{0}, {1}, column {2}: {3}", fileName, source.Place(), column, error.what()));
    }
}

}

void ReadTable(std::string_view fileName, std::string_view content, TableRows& rows)
{
    constexpr std::size_t Longest = 4 << 20; // a row takes far more memory than its line
    if (content.size() > Longest)
        throw std::runtime_error(Format("{0}, of {1} bytes: longer than any table", fileName, content.size()));
    if (fileName.ends_with(".bytes"))
        ReadRows(fileName, BinaryRows(content), rows);
    else
        ReadRows(fileName, TextRows(content), rows);
}

}
