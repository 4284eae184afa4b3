#include "ads/NativeAdsWindow.h"

#include "ads/AdManager.h"
#include "ads/FilmPlayer.h"
#include "app/MessageWindow.h"
#include "app/SoundManager.h"
#include "engine/Label.h"
#include "engine/Numbers.h"
#include "engine/Request.h"
#include "engine/Sprite.h"
#include "engine/Time.h"
#include "net/URL.h"
#include "room/WindowQueue.h"

#include <algorithm>

COMPONENT(NativeAdsWindow)

namespace {
constexpr Request::Limits kLimits{.seconds = NativeAdsWindow::TimeOut, .bytes = 4 << 20};
}

void NativeAdsWindow::OnStart() {
    if (AdManager::Judge(AdSetting::ParadiseInterstitial).slot > 0) {
        StartRoutine(Load());
    }
}
void NativeAdsWindow::OnDestroy() {
    if (playing) {
        SoundManager::SetNormalVolumeSound();
    }
}

Routine NativeAdsWindow::Load() {
    constexpr int parts = 3;                     // film, picture, icon
    if (after) {
        co_await after->Closed();
    }
    const double began = Time::seconds;
    const Device& phone = Device::Current();
    loadingWindow->Open();
    const auto request = Request::Send(NativeAds::Address(Velmora::Scenic::WWW::Json::URL::NativeAd(), sdkKey, phone.facts(), phone.reachability()), {}, kLimits);
    co_await Until([&request] { return request->done(); });
    nastModel = request->error().empty() ? NativeAds::Convert(request->text()) : std::nullopt;
    if (nastModel) {
        Fill();
        co_await Until([&] { return loadCount >= parts || Time::seconds - began >= TimeOut; });
    }
    loadingWindow->CloseWhenOpened();
    if (loadCount >= parts) {
        WindowQueue::Open(WindowQueue::Turn::Offer, *this, [this] { Play(); });
    }
}

void NativeAdsWindow::Play() {
    playing = true;
    SoundManager::SetSoundVolumeRate(0.1f);
    window->Open();
    Track("impression");
    videoPlayer->Play([this] {
        playing = false;
        SoundManager::SetNormalVolumeSound();
        if (mainTexture2D) {
            mainTex->picture(mainTexture2D);
        }
        Track("completion");
    });
}

void NativeAdsWindow::Fill() {
    const NativeAds::AssetsModel& assets = *nastModel->Ad->Assets;
    for (const NativeAds::TextModel& text : assets.Text) {
        if (text.type == "rating") {
            const float rating = ReadFloat(text.data).value_or(0);
            for (std::size_t star = 0; star < rateSprites.size(); star++) {
                rateSprites[star]->fillAmount(rating - float(star));
            }
        }
        const Link<Label> label = text.type == "headline" ? headlineLabel : text.type == "main" ? mainLabel : text.type == "cta" ? ctaLabel : nullptr;
        if (label) {
            label->text(text.data);
        }
    }
    ctaLabel->object().parent()->active(nastModel->Ad->Actions.Action.has_value());
    for (const NativeAds::ImageModel& image : assets.Image) {
        LoadPicture(image);
    }
    videoPlayer->Prepare(assets.Video->data, [this] { loadCount++; });
}

void NativeAdsWindow::LoadPicture(const NativeAds::ImageModel& image) {
    Request::Send(image.data, {}, kLimits)->Then(*this, [this, type = image.type](Request& reply) {
        const PictureRef picture = reply.error().empty() ? PictureFromBytes(reply.bytes()) : nullptr;
        if (!picture || !picture->texture) {
            return;
        }
        loadCount++;
        if (type == "main") {
            mainTexture2D = picture;
        } else if (type == "icon") {
            const float side = std::max(iconTex->width(), iconTex->height()), longer = std::max(picture->size.x, picture->size.y);
            iconTex->picture(picture);
            iconTex->width(int(side * picture->size.x / longer));
            iconTex->height(int(side * picture->size.y / longer));
        }
    });
}

void NativeAdsWindow::Track(const std::string& type) {
    const auto& trackers = nastModel->Ad->Trackers.Tracker;
    const auto found = std::ranges::find(trackers, type, &NativeAds::TrackerModel::type);
    if (found != trackers.end()) {
        Request::Send(found->data, {}, kLimits);
    }
}

void NativeAdsWindow::ClickCtaButton() {
    if (nastModel && nastModel->Ad->Actions.Action) {
        Device::Current().OpenLink(nastModel->Ad->Actions.Action->data);
    }
}

void NativeAdsWindow::Close() {
    videoPlayer->Stop();
    if (std::exchange(playing, false)) {
        SoundManager::SetNormalVolumeSound();
    }
    window->CloseWhenOpened();
}
