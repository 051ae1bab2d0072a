#pragma once

namespace Kit {

// What every row of a table has, whatever its columns are: a number by which it is found.
class TableRow
{
public:
    virtual ~TableRow() = default;
    virtual int Id() const { return m_Id; }

protected:
    template <class T>
    friend class Table;

    int m_Id = 0;
};

}
