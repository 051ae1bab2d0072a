#include "framework/UI/QelUILocalization.h"

#include "engine/layout/Template.h"
#include "engine/text/Text.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/QelObjectConvert.h"
#include "kit/Localization.h"

namespace Qel {

static const Engine::RegisteredComponent<QelUILocalization> sRegistered("QelUILocalization");
static const Engine::ImpliedComponent sKey("key", "QelUILocalization");

// More arguments than any text has places for: they must be meant for something else.
constexpr std::size_t MostArguments = 16;

void QelUILocalization::OnCreated()
{
    if (!m_Key.empty())
        SetText();
}

Engine::Text* QelUILocalization::Text()
{
    if (!m_Text)
        m_Text = GetNode()->Get<Engine::Text>();
    return m_Text;
}

void QelUILocalization::SetKey(const std::string& key, std::initializer_list<Engine::Value> arv)
{
    m_Key = key;
    if (arv.size() > 0)
        m_Values = arv;
    SetText();
}

void QelUILocalization::SetText()
{
    if (!Text())
        return;
    if (!m_Key.empty())
        m_Text->SetText(GetString());
    else
        m_Text->SetText(m_Values.empty() ? std::string() : QelObjectConvert::toString(m_Values[0]));
}

void QelUILocalization::SetArguments(std::initializer_list<Engine::Value> arv)
{
    if (m_Key.empty())
        return QelDebug::Error("Key is null or empty!");
    if (!Text())
        return;
    m_Values = arv;
    m_Text->SetText(GetString());
}

std::string QelUILocalization::GetString()
{
    Kit::Localization* texts = QelGameEntryBase::Localization;
    if (!texts)
        return m_Key;
    if (m_Values.empty() || m_Values.size() > MostArguments)
        return texts->GetString(m_Key);
    return texts->GetString(m_Key, std::span<const Engine::Value>(m_Values));
}

}
