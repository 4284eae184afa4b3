// An advert with a film in a window of the game's own. The ads' table says how often one comes when the window's scene begins; it opens
// once its film and its pictures are there and the player looks at nothing else, and never when they take longer than ten seconds.
#pragma once

#include "ads/NativeAds.h"
#include "engine/Component.h"
#include "engine/Picture.h"

class FilmPlayer;
class Label;
class MessageWindow;
class Sprite;

class NativeAdsWindow : public Component {
public:
    static constexpr float TimeOut = 10;

    void Close();
    void ClickCtaButton();                       // to where the advert leads

    // Set in the scene.
    Link<MessageWindow> loadingWindow, window;
    Link<MessageWindow> after;                   // what the player reads first
    Link<Sprite> mainTex, iconTex;
    Link<FilmPlayer> videoPlayer;                // shows the film on mainTex
    Link<Label> headlineLabel, mainLabel, ctaLabel;
    std::vector<Link<Sprite>> rateSprites;       // stars, each filled as far as it counts
    std::string sdkKey;                          // under which the network knows the game
    FIELDS(NativeAdsWindow, loadingWindow, window, after, mainTex, iconTex, videoPlayer, headlineLabel, mainLabel, ctaLabel, rateSprites, sdkKey)
    CALLS(NativeAdsWindow, Close, ClickCtaButton)

    void OnStart() override;
    void OnDestroy() override;

private:
    Routine Load();
    void Play();
    void Fill();
    void LoadPicture(const NativeAds::ImageModel& image);
    void Track(const std::string& type);

    std::optional<NativeAds::NastModel> nastModel;
    PictureRef mainTexture2D;                    // stands there after the film
    int loadCount = 0;                           // pictures and film that are ready
    bool playing = false;                        // the game is quiet meanwhile
};
