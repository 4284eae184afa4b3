// Who helps from the bar below the board: a hammer, a colour hammer, a rainbow and a shuffle. A touch arms one: it says what it
// does and what that costs, and the blocks that it can act on glitter; another touch puts it back. It is checked, paid and
// logged in the moment in which it acts. Meanwhile the play waits (StageModeManager::UpdatePause).
#pragma once

#include "engine/Input.h"
#include "play/Foreground.h"
#include "play/StagePart.h"

class Block;
class BuyDiamondButton;
class MessageWindow;
class Panel;
class Particles;
class StageHelper;

class StageHelpers : public StagePart {
public:
    MEMBER_ENUM(Kind, Hammer, ColorHammer, Rainbow, Shuffle, None)

    // ---- the tiles
    void OnClickHammerButton() { Choose(Kind::Hammer); }
    void OnClickColorHammerButton() { Choose(Kind::ColorHammer); }
    void OnClickRainbowButton() { Choose(Kind::Rainbow); }
    void OnClickShuffleButton() { Choose(Kind::Shuffle); }
    void CheckYesShuffle();                            // the question's answer

    Kind armed() const { return armedKind; }
    void Disarm();
    bool PutBack();                                    // the back key: whether one was armed, and isn't any more
    bool acts = false;                                 // one is at work
    bool used(Kind kind) const;
    int stock(Kind kind) const;

    // ---- for all that choose a block
    bool TouchesBlock(Link<Block>& nearest);           // a finger has just let go of it, and came down for that
    // These glitter, all but the board darkens, and a card says what will happen, and for how much; `then`, once a touch counts.
    void Mark(const std::function<bool(const Block&)>& canBe, const std::string& text, const std::string& price, const std::string& then = "");
    void Unmark();
    void TooPoor(BuyDiamondButton& good);              // says so; the play waits meanwhile

    // ---- set in the scene, the tiles in the order of Kind
    std::vector<Link<StageHelper>> tiles;
    Link<MessageWindow> hammerCheckWindow;             // what the armed one does
    Link<MessageWindow> shuffleCheckWindow;
    Link<SceneObject> hammerPrice, shufflePrice;       // in both, when the player has none
    Link<Label> hammerPriceLabel, shufflePriceLabel;
    Link<Panel> hammerFillter;                         // darkens all but the board
    Link<SceneObject> board;                           // which comes before it
    Link<Particles> hammerParticle;
    Link<SceneObject> shop;                            // the windows of purchases
    Link<SceneObject> bar;                             // shown from the beginning of the play on
    Link<Sprite> footerBackground;
    Link<SceneObject> skillCatObject;

    FIELDS(StageHelpers, tiles, hammerCheckWindow, shuffleCheckWindow, hammerPrice, shufflePrice, hammerPriceLabel,
           shufflePriceLabel, hammerFillter, board, hammerParticle, shop, bar, footerBackground, skillCatObject)
    CALLS(StageHelpers, OnClickHammerButton, OnClickColorHammerButton, OnClickRainbowButton, OnClickShuffleButton,
          CheckYesShuffle)

    void Begin() override;
    void Frame() override;

    StageHelper& Tile(Kind kind) const { return *tiles[std::size_t(kind)]; }

private:
    void Choose(Kind kind);
    void Arm(Kind kind);
    bool CanPay(Kind kind) const;
    std::string Price(Kind kind) const;                // "" when the player has one
    bool Pay(Kind kind);
    Routine Strike(Kind kind, Link<Block> block);
    Routine ShuffleAnime();
    void Rainbow();
    void LayOut();
    void Glitter();
    bool CanStrike(Kind kind, const Block& block) const;

    Kind armedKind = Kind::None;
    std::function<bool(const Block&)> choosable;
    std::vector<Link<Block>> marked;
    std::string request;                               // to be said yet
    Finger finger;                                     // that came down on the board while there was something to choose
    Foreground bright;
};
