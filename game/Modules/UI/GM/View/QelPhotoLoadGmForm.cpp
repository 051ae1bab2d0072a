/*
 * Lists the entries that the download service still has waiting, one cell for each. OnInit gives
 * the scroll list ShowFile as the filler for its cells and listens for FileArrived; opening the
 * form and every arrival end in RefreshShow. Cells keep no entry of their own but read it by index
 * when they are filled.
 */
#include "game/Modules/UI/GM/View/QelPhotoLoadGmForm.h"

#include "engine/base/Format.h"
#include "engine/text/Text.h"
#include "framework/UI/QelScrollList.h"
#include "game/Extension/SoundExtension.h"
#include "game/Modules/UI/Common/Service/QelDownloadResourceService.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelPhotoLoadGmForm> sForm("QelPhotoLoadGmForm");
static const Engine::RegisteredComponent<QelPhotoLoadCell> sCell("QelPhotoLoadCell");

static const std::vector<QelDownloadResData>& Files()
{
    return QelDownloadResourceService::Instance().PreDownList();
}

void QelPhotoLoadCell::OnCreated()
{
    mtext = Child<Engine::Text>("Text");
}

void QelPhotoLoadCell::ShowData(int index)
{
    // The list can have become shorter since the count was set. A cell past its end keeps its old
    // text instead of reading outside the vector.
    if (index >= int(Files().size()))
        return;
    const QelDownloadResData& file = Files()[std::size_t(index)];
    const char* kind = file.DownLoadType == Qel::ResType::Image ? "imag" : "Video";
    mtext->SetText(Engine::Format("ID:{0} type:{1} Name:{2} \n Url:{3} Priority:{4} ", file.PhotoId, kind, file.ResName,
                                  file.FilePath, file.Priority));
}

void QelPhotoLoadGmForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    OnClick("Contain/Button_Close", [this] {
        SoundExtension::PlayClick();
        Close(true);
    });
    mScrollList = Child<Qel::QelScrollList>("Contain/ScrollView");
    mScrollList->FillWith(this, &QelPhotoLoadGmForm::ShowFile);
    Listen(FileArrived, &QelPhotoLoadGmForm::RefreshShow);
}

void QelPhotoLoadGmForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    RefreshShow();
}

void QelPhotoLoadGmForm::RefreshShow()
{
    // The count goes first, so that the refresh fills cells for the list as it is now.
    mScrollList->SetChildCount(int(Files().size()));
    mScrollList->RefreshViewItem();
}

}
