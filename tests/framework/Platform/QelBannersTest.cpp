/*
 * Checks which banner is shown when several forms want different ones or none. Forms are opened,
 * closed or marked as having no banner, and the platform component asks a BannerPhone, which
 * records what it has to show and close. Each test is one story: forms stay stacked from step to
 * step and Take() empties the record, so an empty string means that nothing was shown or closed.
 */
#include "tests/framework/Platform/PlatformGame.h"
#include "tests/framework/Platform/RecordingPhone.h"

using namespace Qel;

namespace {

constexpr int Bottom = int(AdsType::AT_Banner_Bottom), Native = int(AdsType::AT_NativeBanner);

// A phone that has the banners it is told to have, and shows and closes them at once.
class BannerPhone : public Engine::PhoneClass
{
public:
    BannerPhone() { Register(QelSceneText("Config.CustomDic.CustomJniBaseClassName")); }

    std::set<int> ready;
    std::string Take() { return std::exchange(mCalls, {}); }

    Engine::Value Call(const std::string& method, const Engine::ValueList& arguments) override
    {
        // Answered first, since the lines below need an argument that holds an AdParam.
        if (method == "IsDebug")
            return false;
        const auto ad = QelModelBase::Create<AdParam>(arguments.at(0).As<std::string>());
        if (method == "CheckConfigAd")
            return ready.contains(ad.mType);
        const bool isShown = method == "ShowConfigAd";
        // Open() passes the form's number as the count, so "show bottom1" is the banner for form
        // 1; closing sends 0.
        mCalls += (isShown ? "show " : "close ") + ad.mCpPlaceId + std::to_string(ad.mGameCount) + " ";
        return {};
    }

private:
    std::string mCalls;
};

class QelBannersTest : public PlatformGame
{
protected:
    void SetUp() override
    {
        PlatformGame::SetUp();
        Platform().SetChangeBannerCpPlaceId("bottom", "native");
    }
    void Open(int form, int type) { Platform().ShowBottomBanner(form, AdsType(type), "home", form, 0, 0); }
    void Tell(int type, CallBackStatus status)
    {
        QelAdData data;
        data.mType = AdsType(type);
        data.mStatus = status;
        PlatformGame::Tell("AdStatusListen", QelModelBase::Serialization2(data));
    }

    BannerPhone phone;
};

}

TEST_F(QelBannersTest, TheFormOnTopDecides)
{
    phone.ready = {Bottom};
    Open(1, Native); // isn't ready
    EXPECT_EQ(phone.Take(), "show bottom1 ");
    Open(2, Bottom);
    EXPECT_EQ(phone.Take(), "");

    phone.ready = {Bottom, Native};
    Open(3, Native);
    EXPECT_EQ(phone.Take(), "close bottom0 show native3 ");
    // Closing a form that isn't on top is ignored altogether: form 2 is still there when 3 closes.
    Platform().CloseBottomBanner(2); // isn't on top
    EXPECT_EQ(phone.Take(), "");
    Platform().CloseBottomBanner(3);
    EXPECT_EQ(phone.Take(), "close native0 show bottom2 ");
    phone.ready = {Bottom};
    // Form 1 wants native, which isn't ready, so the bottom banner already there stays and no call
    // is made.
    Platform().CloseBottomBanner(2);
    EXPECT_EQ(phone.Take(), "") << "the first form still can't have its own";
    Platform().CloseBottomBanner(1);
    Platform().CloseBottomBanner(1);
    EXPECT_EQ(phone.Take(), "close bottom0 ");
}

TEST_F(QelBannersTest, AFormWithoutBannersGivesThemBack)
{
    Open(1, Bottom); // neither is ready
    EXPECT_EQ(phone.Take(), "show bottom1 ");
    Platform().NotShowBanner(2);
    EXPECT_EQ(phone.Take(), "close bottom0 ");
    // The banner appears after it was closed, so it is closed once more; it counts as shown until
    // the phone reports CALL_CLOSE.
    Tell(Bottom, CallBackStatus::CALL_AD_SHOW); // too late
    EXPECT_EQ(phone.Take(), "close bottom0 ");
    EXPECT_TRUE(Platform().BannerIsShowed());
    Tell(Bottom, CallBackStatus::CALL_CLOSE);
    EXPECT_FALSE(Platform().BannerIsShowed());

    phone.ready = {Native};
    Open(3, Native);
    // Form 2 is on top again and wants no banner, so native goes and nothing replaces it.
    Platform().CloseBottomBanner(3);
    EXPECT_EQ(phone.Take(), "show native3 close native0 ");
    Platform().NotShowBanner(4);
    Platform().CloseBottomBanner(4);
    EXPECT_EQ(phone.Take(), "");
    phone.ready = {};
    Platform().CloseBottomBanner(2);
    EXPECT_EQ(phone.Take(), "show bottom1 ") << "asked for again, ready or not";
}
