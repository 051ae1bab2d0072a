#pragma once

namespace Lumara {

// The numbers of the game's events. Each belongs to a feature, which tells several things under it, so a kind of news
// is a number and a name. It is declared as News beside whoever tells it, and everybody else uses only that:
//
//     inline constexpr Qel::News<> CheckInSeen{CheckIn_EventId, "CheckIn_Seen"};
constexpr int Download_EventId = 101;
constexpr int Common_EventId = 10001; // the player's numbers, forms that come and go, midnight
constexpr int Shop_EventId = 20001;
constexpr int Game_EventId = 40001; // the level that is played
constexpr int Home_EventId = 50001;
constexpr int Photo_EventId = 60001;
constexpr int CheckIn_EventId = 80001;
constexpr int Language_EventId = 90001;
constexpr int InfiniteGift_EventId = 90001; // shared with the languages, whose news has another name
constexpr int GameIcon_EventId = 120001; // the families of goods
constexpr int DailyDare_EventId = 130001;
constexpr int DailyGift_EventId = 140001;
constexpr int Transition_EventId = 150001;
constexpr int NewGuide_EventId = 160001; // the first level's guide
constexpr int GoldGift_EventId = 170001;
constexpr int Permit_EventId = 180001;
constexpr int Task_EventId = 190001;
constexpr int SevenDays_EventId = 200001;
constexpr int AdActivity_EventId = 210001;
constexpr int ContPur_EventId = 220001;
constexpr int Ranking_EventId = 230001;
constexpr int Guide_EventId = 240001; // the steps of any guide
constexpr int PushGift_EventId = 250001;
constexpr int VIPPlus_EventId = 260001;
// Three offers of photographs use the same names.
constexpr int WorldCup_EventId = 270001;
constexpr int IndDay_EventId = 280001;
constexpr int PastGift_EventId = 290001;

}
