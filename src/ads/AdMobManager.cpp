#include "ads/AdMobManager.h"

#include "app/MainManager.h"
#include "app/OpenWindows.h"
#include "engine/Input.h"
#include "engine/Time.h"

COMPONENT(AdMobManager)

static const bool kShows = MainManager::SignIn(MainManager::Moment::SpecialAd, [] { AdMobManager::ShowAdMobInterstatial(nullptr); });

void AdMobManager::ShowAdMobInterstatial(std::function<void()> end) {
    if (!Instance) {
        if (end) {
            end();
        }
        return;
    }
    AdMobManager& self = *Instance;
    const auto replaced = std::exchange(self._end, std::move(end));
    if (!self.shown && !self.asked) {
        self.asked = true;
        self.waited = self.announced = 0;
    }
    if (replaced) {
        replaced();                              // nobody waits for another one's page
    }
}

void AdMobManager::OnStep() {
    age += Time::unscaledDelta();
    if (!MainManager::CheckedATT) {
        return;
    }
    Instance = *this;
    page.Step(Time::unscaledDelta());
    if (!asked || shown) {
        return;
    }
    if (LoadedAd::shows || OpenWindows::InFront()) {         // a film or an offer is looked at to its end
        loadingBack->active(false);                          // it would lie over what has just opened
        announced = 0;
        return;
    }
    if (!page.ready()) {
        if (!page.coming() || (waited += Time::unscaledDelta()) >= Patience) {
            Finish();
        }
        return;
    }
    if (age <= FirstTime) {
        return;
    }
    loadingBack->active(true);
    Input::Use(Key::Back);                       // it takes all touches, too
    if ((announced += Time::unscaledDelta()) >= LoadingSetTime) {
        shown = true;
        loadingBack->active(false);
        page.Show([self = Link<AdMobManager>(*this)](AdNetwork::End) {
            if (self) {
                self->Finish();
            }
        });
    }
}

void AdMobManager::Finish() {
    asked = shown = false;
    loadingBack->active(false);
    if (const auto end = std::exchange(_end, nullptr)) {
        end();
    }
}
