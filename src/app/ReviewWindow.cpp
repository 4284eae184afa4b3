#include "app/ReviewWindow.h"

#include "app/MessageWindow.h"
#include "data/Amount.h"
#include "data/SaveData.h"
#include "engine/Device.h"
#include "net/DiamondShop.h"

COMPONENT(ReviewWindow)

void ReviewWindow::OpenReviewWindow(const std::string& newUrl, const std::string& messageText, bool afterHarvest) {
    if (messageWindow) {
        url = newUrl;
        harvest = afterHarvest;
        messageWindow->text(messageText);
        messageWindow->Open();
    }
}

void ReviewWindow::OpenURL() {
    if (!url.empty()) {
        Raise(SaveData::instance->data.diamondPoint, 1);
        SaveData::instance->Save();
        Device::Current().OpenLink(url);
        SetLaterNo(true);
    }
}
void ReviewWindow::Later() { SetLaterNo(false); }
void ReviewWindow::No() { SetLaterNo(true); }

void ReviewWindow::SetLaterNo(bool no) {
    if (messageWindow) {
        messageWindow->CloseWhenOpened();
    }
    harvest ? DiamondShop::ReviewHarvestNo(no) : DiamondShop::ReviewLevelNo(no);
}
