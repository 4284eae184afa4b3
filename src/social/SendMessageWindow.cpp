/*
 * One window serves three lists, and `currentType` says which one it holds. Open sets it, fills
 * the matching list and shows the window; a tapped cell ends in ClickItem, which reads it again to
 * tell the ParadiseManager what kind of thing the id stands for. CloseComplete clears it once the
 * window is gone. Phrases travel as an id and a language number, and Phrase turns an id into text
 * for the local player.
 */
#include "social/SendMessageWindow.h"

#include "app/MessageWindow.h"
#include "app/ServerList.h"
#include "data/LocalizationCustom.h"
#include "data/SaveData.h"
#include "engine/Grid.h"
#include "engine/Label.h"
#include "engine/Numbers.h"
#include "engine/Sprite.h"
#include "social/ParadiseManager.h"
#include "social/SendMessageItem.h"
#include "social/StampItem.h"
#include "social/StampShopWindow.h"

COMPONENT(SendMessageWindow)
COMPONENT(SendMessageItem)

const std::vector<SendMessageWindow::ParadiseText> SendMessageWindow::ParadiseTextList{
    {"おはよう", "Good morning", "Доброе утро", "Buenos días", "Bonjour", "Guten Morgen"},
    {"こんにちは", "Hello", "привет там", "Hola", "Salut à tous", "Hallo zusammen"},
    {"こんばんは", "Good evening", "Добрый вечер", "Buenas noches", "Bonsoir", "Guter Abend"},
    {"よろしく", "Nice to meet you", "Спасибо", "Saludos", "Cordialement", "Danke"},
    {"調子はどう？", "How are you?", "Здорово", "¿Cómo va todo?", "Ca va？", "Wie geht es Ihnen?"},
    {"お疲れさま", "Thank you for your hard work", "Спасибо за ваш труд",
     "Gracias por su trabajo duro", "Nous vous remercions de votre travail", "Vielen Dank für Ihre harte Arbeit"},
    {"またね", "See you next time", "Пока", "Chao", "à la prochaine fois", "Sehen Sie beim nächsten Mal"},
    {"おかえり", "Welcome back", "Добро пожаловать", "Bienvenido de nuevo", "Nous saluons le retour", "Willkommen zurück"},
    {"ありがとう", "Thank you", "Спасибо", "Gracias", "Merci", "Danke"},
    {"元気だよ", "I'm fine", "Я в порядке", "Muy bien", "Tres bien", "Mir geht es gut"},
    {"まあまあだよ", "So so", "Неплохо", "Asi asi", "Commeci,comme ca", "Es geht, danke"},
    {"さようなら", "Goodbye", "До　свидания", "Adios", "Au revoir", "Auf Wiedersehen"},
    {"はい", "Yes", "Да", "Sí", "Oui", "Ja"},
    {"いいえ", "No", "Нет", "No", "Aucun", "Keine"},
    {"どういたしまして", "You are welcome", "Не за что", "De nada", "De rien", "Bitte sehr"},
    {"いいね", "How nice", "Это хорошо", "Lo agradable", "Avec plaisir", "Gerne"},
    {"いやだ", "", "Это плохо", "Es repugnante", "Ll est dégoûtant", "Ich würde nicht wollen,"},
    {"そうだね", "I agree", "Правильно", "Estoy de acuerdo", "Je suis d'accord", "Ich bin damit einverstanden"},
    {"あなたもね", "You too", "Я надеюсь, что то же самое для вас",
     "Espero lo mismo para usted", "A vous aussi", "Ich hoffe, das gleiche für Sie"},
    {"がんばって", "Good luck", "Удачи", "Buena suerte", "Bonne chance", "Viel Glück"},
    {"写真撮ろう", "Take a picture", "Сфотографируйте", "Tome una fotografía", "Prenez une photo", "Nehmen Sie ein Bild"},
    {"みんな集まって", "Let's Everyone gather together", "Давайте собирать все вместе",
     "Vamos a reunirnos todos", "Chacun se rassemble", "Jeder versammelt sich"},
    {"注目", "Featured", "посмотреть", "Mirar", "Regardez", "Schauen"},
    {"はい、チーズ", "Say Cheese", "сыр", "Patatas", "Ouististi", "Spaghetti"},
    {"にゃん", "Meow", "мяу", "Miau", "Miaou", "Miau"},
    {"遊ぼう", "Let's play", "Давайте играть", "Vamos a jugar", "Jouons", "Lassen Sie uns spielen"},
    {"かわいい", "Cute", "симпатичное", "Bonita", "Jolie", "Hübsch"},
};

std::string SendMessageWindow::ParadiseText::Get(int language) const {
    // The order is the numbering of paradiseLanguage, counted from 1, so a new language belongs at
    // the end.
    const char* const texts[] = {jp, en, ru, es, fr, de};
    // Language 3 takes the Russian text; 0, 7 or anything else outside the range falls back to
    // Japanese.
    return texts[language >= 1 && language <= int(std::size(texts)) ? language - 1 : 0];
}
std::string SendMessageWindow::Phrase(int id) {
    // Ids start at 1 and the list at 0: phrase 2 in language 4 is "Hola". An id outside the list
    // is caught before it is used as an index.
    return id >= 1 && id <= TextNum() ? ParadiseTextList[std::size_t(id) - 1].Get(SaveData::instance->data.paradiseLanguage) : "";
}

// ------------------------------------------------------------------------------------------------------------ the lists

void SendMessageWindow::Open(const std::string& type) {
    // Text that is no number counts as 0, and larger numbers are cut to the number of lists: with
    // three lists "7" becomes 3. The indexes into `titles` and `lists` below rely on this.
    const Type asked = Type(std::clamp(ReadInt(type).value_or(0), 0, int(lists.size())));
    // Asking for the list that is already open changes nothing, and during the window's animation
    // every request is dropped.
    if (asked == currentType || listWindow->isAnimated()) {
        return;
    }
    // Has to be set before Fill, which chooses its contents by it.
    currentType = asked;
    constexpr const char* titles[] = {"", "stamps", "phrases", "moods"};
    listWindow->titleLabel->text(LocalizationCustom::Get(titles[int(asked)]));
    for (std::size_t i = 0; i < lists.size(); i++) {
        // Type 1 belongs to list 0, as None has no list; the other lists are switched off.
        lists[i]->active(i + 1 == std::size_t(asked));
    }
    if (asked == Type::Stamp) {
        // Stamps are shown from the callback, once LoadStamps has them; the other two kinds need
        // no loading and are filled at once.
        StampShopWindow::LoadStamps(*stamps, [this] { ShowStamps(); });
    } else if (asked != Type::None) {
        Fill(*lists[std::size_t(asked) - 1]);
    }
    listWindow->Open();
}
// Without this, Open would take the closed list for the open one and refuse to show it again.
void SendMessageWindow::CloseComplete() { currentType = Type::None; }

// The free ones, and those that the player has bought.
void SendMessageWindow::ShowStamps() {
    const std::vector<StampDto> known = StampShopWindow::GetSendable();
    // The filler keeps its own copy of the list, so it can still run after this method has
    // returned.
    stamps->Show(int(known.size()), [this, known](SceneObject& cell, int place) {
        cell.GetComponent<StampItem>()->InitializeList(known[std::size_t(place)], [this](int id) { ClickItem(id); });
    });
}

void SendMessageWindow::Fill(const SceneObject& list) {
    const auto grid = list.GetComponentBelow<Grid>(true);
    // A reference, so that its size grows with each copy made below and the loop comes to an end.
    const std::vector<SceneObject*>& cells = grid->object().children();
    const int count = currentType == Type::Text ? TextNum() : EmotionNum;
    // Cells are only added, never removed, and later openings reuse them. The first one is the
    // pattern, so the scene must hold at least one.
    while (int(cells.size()) < count) {
        cells[0]->Copy();
    }
    // Written anew at each opening, so phrases follow a change of paradiseLanguage. Cell 0 carries
    // id 1.
    for (int i = 0; i < count; i++) {
        SceneObject& cell = *cells[std::size_t(i)];
        const int id = i + 1;
        cell.GetComponent<SendMessageItem>()->id = id;
        if (currentType == Type::Text) {
            cell.GetComponentBelow<Label>(true)->text(Phrase(id));
        } else {
            cell.Child("Picture")->GetComponent<Sprite>()->spriteName("Emotion_" + NumberText(id));
        }
    }
    // Only now are all copies there to be placed.
    grid->LayOut();
}

void SendMessageItem::Click() { sendMessageWindow->ClickItem(id); }

void SendMessageWindow::ClickItem(int id) {
    const StampDto* stamp = currentType == Type::Stamp ? StampShopWindow::GetStampDto(id) : nullptr;
    // The third value depends on the kind: the language for a phrase, needVer for a stamp, 0 for a
    // mood or for a stamp that isn't found. Phrase 5 in language 2 is sent as 2, 5, 2.
    const int value = currentType == Type::Text ? SaveData::instance->data.paradiseLanguage : stamp ? stamp->needVer : 0;
    paradiseManager->SendMessage(int(currentType), id, value);
    listWindow->CloseWhenOpened();
}
