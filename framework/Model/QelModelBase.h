#pragma once

#include "engine/base/Json.h"
#include "kit/TableRow.h"

namespace Qel {

// The base of table rows, stored records and what travels to and from the phone's side.
//
//     class QelPayParam : public QelModelBase
//     {
//     public:
//         int mPayId = 0;
//         MEMBERS_AND_BASE(QelPayParam, QelModelBase, mPayId)
//     };
class QelModelBase : public Kit::TableRow
{
public:
    int ErrorCode() const { return mErrorCode; }
    void SetErrorCode(int errorCode) { mErrorCode = errorCode; }

    // Fields only.
    template <class T>
    static std::string Serialization(const T& record)
    {
        return Engine::ToJson(record, Engine::JsonForm::Plain);
    }
    // As the settings keep it: properties (Id, ErrorCode…), then fields.
    template <class T>
    static std::string Serialization2(const T& record)
    {
        return Engine::ToJson(record, Engine::JsonForm::Object);
    }
    template <class T>
    static T Create(std::string_view json)
    {
        return Engine::FromJson<T>(json);
    }
    template <class T>
    static T Deserialization(std::string_view json)
    {
        return Engine::FromJson<T>(json);
    }

    static void Describe(auto& d)
    {
        d.Property("Id", &QelModelBase::Id);
        d.Property("ErrorCode", &QelModelBase::ErrorCode, &QelModelBase::SetErrorCode);
    }

private:
    int mErrorCode = 0;
};

}
