#pragma once

#include <string>
#include <vector>

namespace Qel {

// A single value, or a plain list, where a message carries no record. The classes below say of what.
class QelValue
{
public:
    int Error() const { return mError; }

    static void Describe(auto& d)
    {
        d.Property("Error", &QelValue::Error, &QelValue::SetError);
        d.Stored("mError", &QelValue::mError);
    }

private:
    void SetError(int error) { mError = error; }

    int mError = 0;
};

template <class T>
class QelSingleValue : public QelValue
{
public:
    QelSingleValue() = default;
    explicit QelSingleValue(T value) : mValue(std::move(value)) {}

    const T& Value() const { return mValue; }

    static void Describe(auto& d)
    {
        d.template Base<QelValue>();
        d.Stored("mValue", &QelSingleValue::mValue);
    }

private:
    T mValue{};
};
using QelIntValue = QelSingleValue<int>;
using QelFloatValue = QelSingleValue<float>;
using QelStringValue = QelSingleValue<std::string>;

template <class T1, class T2>
class QelKeyValue : public QelValue
{
public:
    QelKeyValue() = default;
    QelKeyValue(T1 key, T2 value) : mKey(std::move(key)), mValue(std::move(value)) {}

    const T1& Key() const { return mKey; }
    const T2& Value() const { return mValue; }

    static void Describe(auto& d)
    {
        d.template Base<QelValue>();
        d.Stored("mKey", &QelKeyValue::mKey);
        d.Stored("mValue", &QelKeyValue::mValue);
    }

private:
    T1 mKey{};
    T2 mValue{};
};

template <class T>
class QelArray : public QelValue
{
public:
    QelArray() = default;
    explicit QelArray(std::vector<T> elements) : mValue(std::move(elements)) {}

    int Type() const { return mType; }
    int Count() const { return int(mValue.size()); }
    const std::vector<T>& Value() const { return mValue; }
    const T& operator[](int index) const { return mValue.at(std::size_t(index)); }

    static void Describe(auto& d)
    {
        d.template Base<QelValue>();
        d.Field("mType", &QelArray::mType);
        d.Stored("mValue", &QelArray::mValue);
    }

    int mType = 0;

private:
    std::vector<T> mValue;
};

}
