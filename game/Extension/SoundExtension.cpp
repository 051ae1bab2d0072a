/*
 * Looks up a sound's row, checks that its group isn't muted and hands asset, volume and looping to
 * the sound component. One piece of music is tracked by its serial number, which stopping, pausing
 * and resuming rely on; other sounds aren't tracked here. Muting is kept in the settings as well
 * as in the group, and playing asks the settings. All state is static, and Init puts it back to
 * the start.
 */
#include "game/Extension/SoundExtension.h"

#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Definition/QelConstant.h"
#include "framework/Util/QelAssetUtility.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/QelMath.h"
#include "game/Model/DataTable/QelSoundInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "kit/Sounds.h"
#include "kit/Tables.h"

using Qel::QelConstant;
using Qel::QelDebug;
using Qel::QelGameEntryBase;

namespace Lumara {

namespace {

constexpr float FadeVolumeDuration = 1; // of new music
constexpr int Music = 1, Sound = 2;     // kinds of rows

std::string MuteKey(const std::string& groupName)
{
    return "Setting." + groupName + "Muted";
}

}

void SoundExtension::Init()
{
    sMusicSerialId.reset();
    sMusicInfoId = 0;
    sHasGroups = false;
    sFadeTween.Kill();
}

const QelSoundInfo* SoundExtension::GetSoundInfoById(int soundId)
{
    // Null for an unknown id, and also while there are no tables, so callers have to test the
    // answer.
    return QelGameEntryBase::DataTable ? QelGameEntryBase::DataTable->Find<QelSoundInfo>(soundId) : nullptr;
}

// --- Play and stop

std::optional<int> SoundExtension::PlaySound(int soundId)
{
    const QelSoundInfo* info = GetSoundInfoById(soundId);
    // The row's type decides the path: a sound takes its looping from the row, while music loops
    // whatever the row says. Other types play nothing.
    if (info && info->Type == Sound)
        return PlaySoundById(soundId, info->Loop);
    if (info && info->Type == Music)
        return PlayMusic(soundId);
    return {};
}

std::optional<int> SoundExtension::PlayAnyOf(SoundId first, SoundId last)
{
    // The upper bound is raised by one so that the last row can be drawn: music 1 to 6 asks for
    // the range 1 to 7.
    return PlaySound(Qel::QelMath::RandomRange(int(first), int(last) + 1));
}

std::optional<int> SoundExtension::PlayMusic(int musicId, Engine::Value userData)
{
    // Tested before StopMusic, so a request that the mute refuses leaves the current music and its
    // number untouched.
    if (IsMuted("Music"))
        return {};
    StopMusic();
    sMusicInfoId = musicId;
    const QelSoundInfo* info = GetSoundInfoById(musicId);
    if (!info) {
        QelDebug::LogW0("Can not load music '{0}' from data table.", musicId);
        return {};
    }
    sMusicSerialId = QelGameEntryBase::Sound->Play(
        Qel::QelAssetUtility::GetSoundAsset(info->AssetName), "Music", QelConstant::AssetPriority::MusicAsset,
        {.volume = info->Volume, .isLooping = true, .fadeIn = FadeVolumeDuration}, std::move(userData));
    return sMusicSerialId;
}

std::optional<int> SoundExtension::PlaySoundById(int soundId, bool isLoop, const std::string& groupName,
                                                 Engine::Value userData)
{
    if (IsMuted(groupName))
        return {};
    const QelSoundInfo* info = GetSoundInfoById(soundId);
    if (!info) {
        QelDebug::LogW0("Can not load UI sound '{0}' from data table.", soundId);
        return {};
    }
    return QelGameEntryBase::Sound->Play(Qel::QelAssetUtility::GetSoundAsset(info->AssetName), groupName,
                                         QelConstant::AssetPriority::SoundAsset,
                                         {.volume = info->Volume, .isLooping = isLoop}, std::move(userData));
}

void SoundExtension::StopMusic()
{
    // Without a serial number there is nothing to stop, so this can be called at any time.
    if (!sMusicSerialId)
        return;
    QelGameEntryBase::Sound->Stop(*sMusicSerialId);
    sMusicInfoId = 0;
    sMusicSerialId.reset();
}

void SoundExtension::PauseMusic()
{
    if (sMusicSerialId)
        QelGameEntryBase::Sound->Pause(*sMusicSerialId);
    // Tells ResumeMusic that the volumes were set to 0. It stays set until Init.
    sHasGroups = true;
    SetAllVolumes(0);
}

void SoundExtension::ResumeMusic()
{
    // Without an earlier pause the volumes are left as they are. This doesn't depend on music:
    // sounds were silenced even when none was playing.
    if (sHasGroups)
        SetAllVolumes(1);
    if (sMusicSerialId)
        QelGameEntryBase::Sound->Resume(*sMusicSerialId);
}

void SoundExtension::SetAllVolumes(float volume)
{
    for (Kit::SoundGroup* group : QelGameEntryBase::Sound->AllGroups())
        group->SetVolume(volume);
}

// --- Groups

Kit::SoundGroup* SoundExtension::FindGroup(const std::string& groupName)
{
    // A missing group is logged and comes back as null, which the callers take as a reason to do
    // nothing.
    Kit::SoundGroup* group = QelGameEntryBase::Sound->Group(groupName);
    if (groupName.empty())
        QelDebug::LogW0("Sound group is invalid.");
    else if (!group)
        QelDebug::LogW0("Sound group '{0}' is invalid.", groupName);
    return group;
}

bool SoundExtension::IsMuted(const std::string& groupName)
{
    return QelGameEntryBase::Setting->GetBool(MuteKey(groupName));
}

void SoundExtension::Mute(const std::string& groupName, bool isMute)
{
    Kit::SoundGroup* group = FindGroup(groupName);
    if (!group)
        return;
    // The group is switched for what plays now; the stored value is what IsMuted reads before the
    // next sound. For an unknown group nothing is stored.
    group->SetIsMuted(isMute);
    QelGameEntryBase::Setting->SetBool(MuteKey(groupName), isMute);
    QelGameEntryBase::Setting->Save();
}

void SoundExtension::FadeSound(const std::string& groupName, bool isFadeIn, float duration)
{
    Kit::SoundGroup* group = FindGroup(groupName);
    if (!group)
        return;
    if (group->IsMuted())
        return QelDebug::LogW0("Sound group '{0}' Mute is True.", groupName);
    // Any negative time, such as the default of -1, stands for the configured one; 0 is taken as
    // given.
    if (duration < 0)
        duration = QelCommonService::Instance().GetCommonValue("FadeSound_Delay").As<float>();
    // The old fade has to end first, or two of them would set volumes at once. There is one tween
    // for all groups, so a fade of "Sound" also ends one of "Music".
    sFadeTween.Kill();
    // isFadeIn becomes the target volume: true is 1, false is 0. The fade starts from the volume
    // that the group has now.
    sFadeTween = Engine::Tween::FloatTo(
        group, [group] { return group->Volume(); }, [group](float volume) { group->SetVolume(volume); }, isFadeIn,
        duration);
}

}
