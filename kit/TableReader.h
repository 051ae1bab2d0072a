#pragma once

#include "engine/base/Type.h"

#include <string_view>

namespace Kit {

// Where the rows of a file go.
class TableRows
{
public:
    virtual ~TableRows() = default;
    virtual const Engine::RecordType& Columns() const = 0;
    virtual int FirstCell() const = 0; // of the columns, in text files
    virtual void Reserve(std::size_t count) = 0;
    virtual void* Add(int id) = 0; // none when there is a row with this id
};

// Fills a table with what a file contains. A name that ends in ".bytes" says that the file is binary.
//
// Text: a line for each row, its cells parted by tabs, quotes around a cell dropped: a cell that nobody reads, the id,
// then the columns as they were declared. Lines that are empty or begin with "#" are skipped. The numbers of a list are
// parted by "," or "|".
//
// Binary: for each row its length in bytes, then the id and the columns. Whole numbers and lengths take seven bits a
// byte, the lowest first; a text has its length in front, a list is such a text.
//
// Throws a message that names file, row and column.
void ReadTable(std::string_view fileName, std::string_view content, TableRows& rows);

}
