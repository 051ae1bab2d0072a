#pragma once

#include "engine/base/Enum.h"

namespace Qel {

// Codes that several parts of the game share. They are stored and exchanged by their numbers.

// How a call to the phone's side, the loader or a download went.
enum class CallBackStatus : int
{
    CALL_SUCCESS = 1,
    CALL_FALIED = 2,
    CALL_SURE = 3,
    CALL_CANCEL = 4,
    CALL_GO = 5,
    CALL_LOADFALIED = 6,
    CALL_ERROR = 7,
    CALL_AD_SHOW = 8,
    CALL_AD_CLICK = 9,
    CALL_AD_LOADED = 10,
    CALL_START = 11,
    CALL_UPDATE = 12,
    CALL_INVALID = 13,
    CALL_SKIPPED = 14,
    CALL_CLOSE = 15,
    CALL_REQUEST_SHOW = 16,
    CALL_Revenue = 17,
    CALL_AD_IMPRESSION = 18,
    CALL_BILLING_ALREADY_OWNED = 19,
};
ENUM_NAMES(CallBackStatus, CALL_SUCCESS, CALL_FALIED, CALL_SURE, CALL_CANCEL, CALL_GO, CALL_LOADFALIED, CALL_ERROR,
           CALL_AD_SHOW, CALL_AD_CLICK, CALL_AD_LOADED, CALL_START, CALL_UPDATE, CALL_INVALID, CALL_SKIPPED, CALL_CLOSE,
           CALL_REQUEST_SHOW, CALL_Revenue, CALL_AD_IMPRESSION, CALL_BILLING_ALREADY_OWNED)

// Kinds of advertisements.
enum class AdsType : int
{
    None = 0,
    AT_Banner_Top = 1,
    AT_Banner_Bottom = 2,
    AT_Interstitial = 3,
    AT_RewardVideo = 4,
    AT_Native = 5,
    AT_FullScreenVideo = 6,
    AT_SplashAd = 7,
    AT_NativeBanner = 8,
    AT_Banner_Native_Top = 9,
    AT_Interstitial_Graphic = 10,
    AT_Interactive = 11,
    AT_Reward_IntVideo = 12,
    AT_Native_Int = 13,
    Cross_Card = 100,
    Cross_Folder = 101,
    Cross_Icon = 102,
    Cross_Icons = 103,
    Cross_Float = 104,
    IA_Icon = 201,
    H5GameIcon = 301,
    Icon_AppLuck = 401,
};
ENUM_NAMES(AdsType, None, AT_Banner_Top, AT_Banner_Bottom, AT_Interstitial, AT_RewardVideo, AT_Native,
           AT_FullScreenVideo, AT_SplashAd, AT_NativeBanner, AT_Banner_Native_Top, AT_Interstitial_Graphic,
           AT_Interactive, AT_Reward_IntVideo, AT_Native_Int, Cross_Card, Cross_Folder, Cross_Icon, Cross_Icons,
           Cross_Float, IA_Icon, H5GameIcon, Icon_AppLuck)

// Who gets to know of an analytics event.
enum class TrackType : int
{
    FB = 1,
    SS = 2,
    DT = 3,
    AF = 4,
    TD = 5,
    BP = 6,
    FB_SS_DT = 7,
    SS_DT = 8,
};
ENUM_NAMES(TrackType, FB, SS, DT, AF, TD, BP, FB_SS_DT, SS_DT)

// Steps of a long loading.
enum class LoadingStatus : int
{
    LS_None = 0,
    LS_RequestCommonData = 1,
    LS_CheckDataVersion = 2,
    LS_IntSdk = 3,
    LS_RequestUserData = 4,
    LS_CheckDataLoadFinsh = 5,
    LS_ResetAllUserData = 6,
    LS_InitData1 = 7,
    LS_CheckData1LoadFinsh = 8,
    LS_InitData2 = 9,
    LS_CheckData2LoadFinsh = 10,
    LS_LoadFinsh = 11,
};
ENUM_NAMES(LoadingStatus, LS_None, LS_RequestCommonData, LS_CheckDataVersion, LS_IntSdk, LS_RequestUserData,
           LS_CheckDataLoadFinsh, LS_ResetAllUserData, LS_InitData1, LS_CheckData1LoadFinsh, LS_InitData2,
           LS_CheckData2LoadFinsh, LS_LoadFinsh)

// The form in which settings, tables and dictionaries are read.
enum class QelLoadType : int
{
    Text = 0,
    Bytes = 1,
    OnlyTextInEditor = 2,
    Json = 3,
};
ENUM_NAMES(QelLoadType, Text, Bytes, OnlyTextInEditor, Json)

// Kinds of purchases.
enum class QelPayType : int
{
    InApp = 1,
    Sku = 2,
    NotConsumable = 3,
};
ENUM_NAMES(QelPayType, InApp, Sku, NotConsumable)

// Steps of any process.
enum class QelProcess : int
{
    PS_READY = 0,
    PS_START = 1,
    PS_WAIT = 2,
    PS_WAIT_2 = 3,
    PS_WAIT_3 = 4,
    PS_WAIT_4 = 5,
    PS_WAIT_5 = 6,
    PS_END = 7,
};
ENUM_NAMES(QelProcess, PS_READY, PS_START, PS_WAIT, PS_WAIT_2, PS_WAIT_3, PS_WAIT_4, PS_WAIT_5, PS_END)

// How the phone reaches the net.
enum class QelEnumNetWorkState : int
{
    None = -1,
    No = 0,
    Wifi = 1,
    Mobile = 2,
    AloneAPPNotNet = 3,
};
ENUM_NAMES(QelEnumNetWorkState, None, No, Wifi, Mobile, AloneAPPNotNet)

// What a remote value is.
enum class QelDataType : int
{
    Int = 1,
    Long = 2,
    Double = 3,
    Bool = 4,
    Json = 5,
    String = 6,
};
ENUM_NAMES(QelDataType, Int, Long, Double, Bool, Json, String)

// How much a model of phone can draw.
enum class QelQualityLevelType : int
{
    Fastest = 0,
    Fast = 1,
    Simple = 2,
    Good = 3,
    Beautiful = 4,
    Fantastic = 5,
};
ENUM_NAMES(QelQualityLevelType, Fastest, Fast, Simple, Good, Beautiful, Fantastic)

// How two sides stand to each other.
enum class QelRelationType : int
{
    Unknown = 0,
    Friendly = 1,
    Neutral = 2,
    Hostile = 3,
};
ENUM_NAMES(QelRelationType, Unknown, Friendly, Neutral, Hostile)

// How far a request to the server got.
enum class ERequestStatus : int
{
    RS_NONE = 0,
    RS_MYDATA = 1,
    RS_URL = 2,
    RS_END = 3,
};
ENUM_NAMES(ERequestStatus, RS_NONE, RS_MYDATA, RS_URL, RS_END)

// The way a request takes.
enum class ERequestConnectType : int
{
    RCT_NONE = 0,
    RCT_Http = 1,
    RCT_SocketIO = 2,
    RCT_WSocket = 3,
};
ENUM_NAMES(ERequestConnectType, RCT_NONE, RCT_Http, RCT_SocketIO, RCT_WSocket)

// What a downloaded file is for.
enum class ResType : int
{
    None = 0,
    Image = 1,
    SpriteRenderer = 2,
    Audio = 3,
    Video = 4,
};
ENUM_NAMES(ResType, None, Image, SpriteRenderer, Audio, Video)

// How much memory the phone has.
enum class RAMRunLevel : int
{
    Default = 0,
    RAM5M = 1,
    RAM1G = 2,
    RAM2G = 3,
    RAM3G = 4,
};
ENUM_NAMES(RAMRunLevel, Default, RAM5M, RAM1G, RAM2G, RAM3G)

// What the phone's side says about a player.
enum class UsereAttributes : int
{
    UNone = 0,
    UDefault = 1,
    USpecial1 = 2,
};
ENUM_NAMES(UsereAttributes, UNone, UDefault, USpecial1)

// How the phone is held.
enum class Orientation : int
{
    LANDSCAPE = 1,
    PORTRAIT = 2,
};
ENUM_NAMES(Orientation, LANDSCAPE, PORTRAIT)

// Which hand plays.
enum class LeftRightHand : int
{
    Left = 1,
    Right = 2,
};
ENUM_NAMES(LeftRightHand, Left, Right)

}
