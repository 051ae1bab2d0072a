#pragma once

#include "kit/TableReader.h"
#include "kit/TableRow.h"

#include <memory>
#include <unordered_map>
#include <vector>

namespace Kit {

// A table of any row class.
class TableBase : public TableRows
{
public:
    virtual std::unique_ptr<TableBase> MakeEmpty() const = 0;
    virtual void Finish() = 0;                // after the last row
    virtual bool Take(TableBase&& other) = 0; // the rows of a table of the same class; false when it has some already
};

// The rows of one class. Once read they stay where they are and never change, so keep pointers to them as you like.
template <class T>
class Table : public TableBase
{
public:
    // None when there is no row with this id.
    const T* Find(int id) const
    {
        const auto place = mPlaces.find(id);
        return place == mPlaces.end() ? nullptr : &mRows[place->second];
    }
    // In the order of the file.
    const std::vector<T>& All() const { return mRows; }

private:
    const Engine::RecordType& Columns() const override { return Engine::RecordTypeOf<T>(); }
    int FirstCell() const override
    {
        if constexpr (requires { T::FirstCell; })
            return T::FirstCell;
        else
            return 2;
    }

    void Reserve(std::size_t count) override
    {
        mRows.reserve(count);
        mPlaces.reserve(count);
    }
    void* Add(int id) override
    {
        if (!mPlaces.try_emplace(id, mRows.size()).second)
            return nullptr;
        T& row = mRows.emplace_back();
        row.m_Id = id;
        return &row;
    }
    void Finish() override
    {
        if constexpr (requires(T & row) { row.GeneratePropertyArray(); }) {
            for (T& row : mRows)
                row.GeneratePropertyArray();
        }
    }

    std::unique_ptr<TableBase> MakeEmpty() const override { return std::make_unique<Table>(); }
    bool Take(TableBase&& other) override
    {
        if (!mRows.empty())
            return false;
        Table& read = static_cast<Table&>(other);
        mRows = std::move(read.mRows);
        mPlaces = std::move(read.mPlaces);
        return true;
    }

    std::vector<T> mRows;
    std::unordered_map<int, std::size_t> mPlaces;
};

}
