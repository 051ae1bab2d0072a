/*
 * Gathers the fixed names and numbers of the framework in nested structs that serve only as name
 * scopes; no object of them is needed. Most entries are numbers or C strings known to the
 * compiler. The QelSceneText entries hold just a key, and their text is looked up in the scene's
 * settings file when it is first asked for. Many of the strings are matched against something
 * outside the code, such as scene settings, server messages or stored player data, so their
 * spelling is part of an agreement, while the name of a constant can change freely. Static
 * constexpr members are implicitly inline, so several sources can include this without a separate
 * definition.
 */
#pragma once

#include "framework/Definition/QelSceneText.h"

namespace Qel {

// Fixed names and numbers that several parts of the framework share.
class QelConstant
{
public:
    // How urgently something is loaded.
    struct AssetPriority
    {
        // Configuration, data tables and dictionaries share the number 100, so these numbers set
        // no order among the three. Below them come effects with 80, fonts and interface forms
        // with 50, sounds with 30, music with 20 and scenes with 0. An entry added here has to be
        // placed relative to these numbers.
        static constexpr int ConfigAsset = 100;
        // DataTableExtension::LoadDataTable hands this to the kit with each table it has read.
        static constexpr int DataTableAsset = 100;
        static constexpr int DictionaryAsset = 100;
        static constexpr int FontAsset = 50;
        static constexpr int MusicAsset = 20;
        static constexpr int SceneAsset = 0;
        static constexpr int SoundAsset = 30;
        static constexpr int UIFormAsset = 50;
        static constexpr int EffectAsset = 80;
    };

    // Names of code and folders.
    struct Standard
    {
        // A fixed default spelling. The names of row classes aren't built from it but from the
        // CustomNameSpace and CustomFilePrefix settings, so changing this text alone doesn't
        // change which row class a table gets.
        static constexpr const char* NameSpace = "Lumara";
        static constexpr const char* FilePrefix = "Qel";
        // The H names are written out and not derived: this one is "H" before FilePrefix,
        // HFNameSpace is NameSpace with ".H" behind it, and UGuiForm begins with this prefix.
        // Whoever changes "Qel" or "Lumara" has to change each of them by hand to keep them in
        // step.
        static constexpr const char* HFFilePrefix = "HQel";
        static constexpr const char* HFNameSpace = "Lumara.H";
        static constexpr const char* PATH_UI = "UI";
        static constexpr const char* PATH_Modules = "Modules";
        static constexpr const char* UGuiForm = "HQelUGuiForm";
    };

    // Keys of the values that are set in the scene.
    struct Config
    {
        // By the number of an AdsType, up to FullScreenVideo.
        static constexpr const char* AdName[] = {"", "TopBanner", "BotBanner", "Inters", "Reward", "", "Splash"};
        // The start value of the text ciphers, 16 characters.
        static constexpr QelSceneText AesIv{"AesIv"};

        // From here on each constant is the name of a setting and not its value. The value comes
        // from a lookup with this text, as DataTableExtension does through QelConfig->CustomStr.
        static constexpr const char* TextFont = "TextFont";
        static constexpr const char* TextSize = "TextSize";
        static constexpr const char* TextSizeDelta = "TextSizeDelta";
        // The settings that differ by platform start with the platform's name. Android, iOS,
        // Windows, MacOS and Web each have a GameVersion and a GameCode, but the other settings
        // don't exist for all of them: Web has no ResourceServer here, and Windows and MacOS have
        // no project name. A key put together from platform and setting may therefore match none
        // of these.
        static constexpr const char* AndroidGameVersion = "AndroidGameVersion";
        static constexpr const char* AndroidGameCode = "AndroidGameCode";
        static constexpr const char* AndroidResourceServer = "AndroidResourceServer";
        static constexpr const char* AndroidResourceTestServer = "AndroidResourceTestServer";
        static constexpr const char* AndroidProjPath = "AndroidProjPath";
        static constexpr const char* iOSProjName = "iOSProjName";
        static constexpr const char* iOSGameVersion = "iOSGameVersion";
        static constexpr const char* iOSGameCode = "iOSGameCode";
        static constexpr const char* iOSResourceServer = "iOSResourceServer";
        static constexpr const char* iOSResourceTestServer = "iOSResourceTestServer";
        // The counterpart on Android is AndroidProjPath, without "Resource" in it, so one key
        // can't be had from the other by exchanging the platform's name.
        static constexpr const char* iOSResourceProjPath = "iOSResourceProjPath";
        static constexpr const char* WindowsGameVersion = "WindowsGameVersion";
        static constexpr const char* WindowsGameCode = "WindowsGameCode";
        static constexpr const char* WindowsResourceServer = "WindowsResourceServer";
        static constexpr const char* WindowsResourceTestServer = "WindowsResourceTestServer";
        static constexpr const char* MacOSGameVersion = "MacOSGameVersion";
        static constexpr const char* MacOSGameCode = "MacOSGameCode";
        static constexpr const char* MacOSResourceServer = "MacOSResourceServer";
        static constexpr const char* MacOSResourceTestServer = "MacOSResourceTestServer";
        static constexpr const char* GameType = "GameType";
        // This text and the one below have a "G" before "Proj" that their constants lack. A lookup
        // needs the text, "AndroidGProjName", and wouldn't find "AndroidProjName".
        static constexpr const char* AndroidProjName = "AndroidGProjName";
        static constexpr const char* AndroidProj = "AndroidGProj";
        static constexpr const char* WebProjName = "WebProjName";
        static constexpr const char* WebGameVersion = "WebGameVersion";
        static constexpr const char* WebGameCode = "WebGameCode";
        static constexpr const char* ForcedUpdateVersion = "ForcedUpdateVersion";
        static constexpr const char* NeedUpgradeResourceVersion = "NeedUpgradeResourceVersion";
        static constexpr const char* InternalResourceVersion = "InternalResourceVersion";
        // Together with CustomFilePrefix this makes the front of every row class name: "Lumara"
        // and "Qel" give "Lumara.Qel", and the table "ShopInfo" then has rows of
        // "Lumara.QelShopInfo". DataTableExtension builds that front once and keeps it, so a value
        // that changes afterwards has no effect on it.
        static constexpr const char* CustomNameSpace = "CustomNameSpace";
        static constexpr const char* CustomHNameSpace = "CustomHNameSpace";
        static constexpr const char* CustomFrameworkNameSpace = "CustomFrameworkNameSpace";
        static constexpr const char* CustomFilePrefix = "CustomFilePrefix";
        static constexpr const char* CustomHFilePrefix = "CustomHFilePrefix";
        // The shorter LoadDataTable puts this setting behind the row class, after a comma and a
        // space. When the setting is empty, the comma is left out as well.
        static constexpr const char* CustomAssembly = "CustomAssembly";
        static constexpr const char* CustomHAssembly = "CustomHAssembly";
        static constexpr const char* CustomCResources = "CustomCResources";
        static constexpr const char* CustomUGuiForm = "CustomUGuiForm";
        static constexpr const char* CustomScriptsPath = "CustomScriptsPath";
        static constexpr const char* CustomHScriptsPath = "CustomHScriptsPath";
        static constexpr const char* SpriteAtlasName = "SpriteAtlasName";
        static constexpr const char* AtlasName = "AtlasName";
        // The four keys from here on are spelled with "Atals", unlike the two above. Setting and
        // constant have to agree letter by letter, so the spelling can only change in both places
        // together.
        static constexpr const char* AtalsMaxTextureSize = "AtalsMaxTextureSize";
        static constexpr const char* AtalsFormat = "AtalsFormat";
        static constexpr const char* AtalsTextureCompression = "AtalsTextureCompression";
        static constexpr const char* AtalsCompressionQuality = "AtalsCompressionQuality";
        static constexpr const char* CustomJniClassName = "CustomJniClassName";
        static constexpr const char* CustomJniBaseClassName = "CustomJniBaseClassName";
        // This and the two below are names to look up by, like the rest of this struct; the values
        // belong to the settings and don't appear here.
        static constexpr const char* CustomSecretKey = "CustomSecretKey";
        static constexpr const char* CustomResourceEncSalt = "CustomResourceEncSalt";
        static constexpr const char* CustomResourceEncPW = "CustomResourceEncPW";
        static constexpr const char* ShowAllLog = "ShowAllLog";
        static constexpr const char* ShowNetLog = "ShowNetLog";
        static constexpr const char* IsGM = "IsGM";
        static constexpr const char* OpenCheckNet = "OpenCheckNet";
        static constexpr const char* RemoteConfig = "RemoteConfig";
        static constexpr const char* CanShowVideoView = "CanShowVideoView";
        static constexpr const char* CanShowBannerView = "CanShowBannerView";
        static constexpr const char* AdVideoViewNode = "AdVideoViewNode";
        static constexpr const char* BottomBannerNode = "BottomBannerNode";
        static constexpr const char* TopBannerNode = "TopBannerNode";
    };

    // By these identifiers the phone's side knows what it is asked to do. They are set in the scene, as they change
    // with the phone application and not with the game.
    struct ActionName
    {
        // The point in the key stands for nesting: "ActionName.GotoReview" is the member
        // GotoReview inside the member ActionName of the settings file. A key that the file lacks,
        // or whose value isn't a string, gives an empty text and no error, so a new entry needs
        // its counterpart in the file.
        static constexpr QelSceneText GotoReview{"ActionName.GotoReview"};
        // Unlike the C strings above, these texts are unknown to the compiler and can't be used in
        // a constant expression. They convert to a const std::string& and can be compared directly
        // with a string view.
        static constexpr QelSceneText SubmitScore{"ActionName.SubmitScore"};
        static constexpr QelSceneText LeaderboardScores{"ActionName.LeaderboardScores"};
        static constexpr QelSceneText CopyTextToClipboard{"ActionName.CopyTextToClipboard"};
        static constexpr QelSceneText ExitGame{"ActionName.ExitGame"};
        static constexpr QelSceneText JoinQQGroup{"ActionName.JoinQQGroup"};
        static constexpr QelSceneText LoadTopScores{"ActionName.LoadTopScores"};
        static constexpr QelSceneText LoadCurrentPlayerScore{"ActionName.LoadCurrentPlayerScore"};
        static constexpr QelSceneText LoadPlayerCenteredScores{"ActionName.LoadPlayerCenteredScores"};
        static constexpr QelSceneText GetLeaderboardPlayIcon{"ActionName.GetLeaderboardPlayIcon"};
        static constexpr QelSceneText ShowSavedGamesUI{"ActionName.ShowSavedGamesUI"};
        static constexpr QelSceneText GPLogin{"ActionName.GPLogin"};
        static constexpr QelSceneText WriteSnapshot{"ActionName.WriteSnapshot"};
        static constexpr QelSceneText ResolvedSnapshot{"ActionName.ResolvedSnapshot"};
        static constexpr QelSceneText LoadSnapshot{"ActionName.LoadSnapshot"};
        static constexpr QelSceneText LogNormal{"ActionName.LogNormal"};
        static constexpr QelSceneText LogEvent{"ActionName.LogEvent"};
        static constexpr QelSceneText LogPerfStart{"ActionName.LogPerfStart"};
        static constexpr QelSceneText LogPerfStop{"ActionName.LogPerfStop"};
        static constexpr QelSceneText LogException{"ActionName.LogException"};
        // Keys are compared whole, so this entry is independent of LogException, although its key
        // begins with the same letters. Each of the two needs a text of its own in the settings.
        static constexpr QelSceneText LogExceptionStr{"ActionName.LogExceptionStr"};
        static constexpr QelSceneText LocalNotification{"ActionName.LocalNotification"};
        static constexpr QelSceneText PrivacyPolicy{"ActionName.PrivacyPolicy"};
        static constexpr QelSceneText GetDeviceLevel{"ActionName.GetDeviceLevel"};
        static constexpr QelSceneText AdBlocking{"ActionName.AdBlocking"};
        static constexpr QelSceneText ShowSplashStatus{"ActionName.ShowSplashStatus"};
        static constexpr QelSceneText CMPPolicy{"ActionName.CMPPolicy"};
        static constexpr QelSceneText CheckSubscribeState{"ActionName.CheckSubscribeState"};
        static constexpr QelSceneText RestorePurchases{"ActionName.RestorePurchases"};
        static constexpr QelSceneText GalleryRight{"ActionName.GalleryRight"};
        static constexpr QelSceneText AskGalleryRight{"ActionName.AskGalleryRight"};
        static constexpr QelSceneText SaveToGallery{"ActionName.SaveToGallery"};
        static constexpr QelSceneText PickFromGallery{"ActionName.PickFromGallery"};
        static constexpr QelSceneText FeedbackEmail{"ActionName.FeedbackEmail"};
        static constexpr QelSceneText FeedbackEmailPassword{"ActionName.FeedbackEmailPassword"};
    };

    // Members and commands of server messages.
    struct NetKey
    {
        // The text on the right is what stands in a message, and it often differs from the
        // constant's name, as "lib-encoding" does here. Renaming a constant is a matter of this
        // code alone; changing a text also concerns the server.
        static constexpr const char* AcceptEncoding = "lib-encoding";
        // Inside this struct the name ActionName means this string and hides the struct of the
        // same name above, which has to be written QelConstant::ActionName here.
        static constexpr const char* ActionName = "mCommand";
        static constexpr const char* RequestMsg = "requestMsg";
        static constexpr const char* ResponseMsg = "responseMsg";
        // Not interchangeable with Time below: this is "mTimestamp", that one is "time".
        static constexpr const char* TimeName = "mTimestamp";
        // The prefix "Qel" belongs to the constant only and isn't sent. The same goes for
        // QelUploadData, whose text is "uploadData".
        static constexpr const char* QelNetData = "mData";
        static constexpr const char* Error = "mError";
        static constexpr const char* ChannelIdKey = "mChannelId";
        static constexpr const char* DeviceIdKey = "mDeviceId";
        static constexpr const char* PlayerIdKey = "mPlayerId";
        static constexpr const char* VersionKey = "mVersion";
        static constexpr const char* Time = "time";
        static constexpr const char* KeepHeartBeat = "keepHeartBeat";
        static constexpr const char* Advice = "advice";
        static constexpr const char* FindMail = "findMail";
        static constexpr const char* DeleteMail = "deleteMail";
        static constexpr const char* CheckMail = "checkMail";
        static constexpr const char* ReceiveAward = "receiveAward";
        static constexpr const char* ReceiveNotice = "receiveNotice";
        static constexpr const char* FindNotice = "findNotice";
        static constexpr const char* QelUploadData = "uploadData";
        static constexpr const char* Turn = "midAutumnTurn";
        static constexpr const char* FindCondition = "findCondition";
        static constexpr const char* FindDictionaryApi = "findDictionaryApi";
        static constexpr const char* FindLeaderBoard = "findLeaderBoard";
        static constexpr const char* FindCrossFirstRank = "findCrossFirstRank";
        static constexpr const char* CheckAndEditName = "checkAndEditName";
    };

    // Events of the interface, by id and name.
    struct Notification
    {
        // The ids are written out and not computed from this base: the language has base plus 1,
        // the remote configuration base plus 2. A new id has to be a number that isn't taken yet,
        // such as 90003.
        static constexpr int EID_UI_BASE = 90000;
        static constexpr int EID_UI_LANGUAGE = 90001;
        static constexpr const char* LANGUAGE = "Language";
        // This event has a name here but no id beside it, unlike the language and the remote
        // configuration.
        static constexpr const char* ORIENTATION = "Orientation";
        static constexpr int EID_UI_FIREBASE_REMOTECONFIG = 90002;
        static constexpr const char* PUSH_FIREBASE_REMOTECONFIG = "Push_FireBaseRemoteConfig";
    };

    // Keys under which the player's things are stored.
    struct Player
    {
        // What a player has stored is found again only under the same text. After a change to one
        // of these texts, values saved under the old one are no longer found unless they are
        // carried over.
        static constexpr const char* DataVersion = "DataVersion";
        static constexpr const char* UserData = "UserData";
        static constexpr const char* DailyMissionData = "DailyMissionData";
        static constexpr const char* AchieveData = "AchieveData";
        static constexpr const char* GameData = "GameData";
        static constexpr const char* ShopData = "ShopData";
        static constexpr const char* LastPlayLevelData = "LastPlayLevelData";
        // This text and the next have the prefix "play." and a small first letter, while
        // OffLineData is stored under a text equal to its name. The key can't be guessed from the
        // constant.
        static constexpr const char* NeedOffLine = "play.needOffLine";
        static constexpr const char* OfflineTime = "play.offlineTime";
        static constexpr const char* OffLineData = "OffLineData";
        static constexpr const char* EnterGameTimes = "EnterGameTimes";
        static constexpr const char* GamingSoundSwitch = "GamingSoundSwitch";
        static constexpr const char* MusicSwitch = "MusicSwitch";
        static constexpr const char* VibrateSwitch = "VibrateSwitch";
        static constexpr const char* RockerSwitch = "RockerSwitch";
        static constexpr const char* CameraCoefficient = "CameraCoefficient";
        static constexpr const char* SoundDelay = "SoundDelay";
        // Here "Qel" is part of the stored text, in contrast to QelUploadData among the server's
        // names.
        static constexpr const char* QelUserLocalData = "QelUserLocalData";
    };
};

}
