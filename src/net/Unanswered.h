// What each start asks, and players would go without until the next one: the prizes of a wheel, where adverts stand, news. Whoever hears no yes leaves
// the question here, and it is asked again at the next coming home:
//
//     void LoadPrizes() {
//         Ask<Prizes>(URL::LoadPrizes(), {…}, [](Prizes& prizes) { … }, [] { Unanswered::Keep(LoadPrizes); });
//     }
#pragma once

#include <functional>
#include <utility>
#include <vector>

class Unanswered {
public:
    static void Keep(std::function<void()> question) { questions.push_back(std::move(question)); }
    static void AskAgain() {
        for (const auto& question : std::exchange(questions, {})) {
            question();
        }
    }

private:
    inline static std::vector<std::function<void()>> questions;
};
