#pragma once

#include "popups/shop/SellingPopup.h"

// The base of the dialogs for hearts and tickets: shows how many there are and when the next one comes, and sells more
// to players who have none.
class RefillPopup : public SellingPopup {
public:
    void OnUpdate() override;

protected:
    struct Kind {
        int32_t Product = 0;
        Define::ActionLog::USE_SPOT Use{};
        Define::ActionLog::CHARGE_LIST_TYPE Store{};
        std::string_view EmptyTitle, Title;
        std::string_view Next;       // localization key for the time until the next one
        bool ClosesRefilled = false; // closes the dialog if the player got some in the jewel store
    };
    struct State {
        int32_t Count = 0;
        bool IsFull = false;
        int64_t NextSeconds = 0;    // until the next one comes
        int64_t EndlessSeconds = 0; // while this lasts, playing costs none
    };

    static Task<bool> Show(Text address);
    virtual const Kind& GetKind() const;
    virtual State GetState() const { return {}; }
    virtual Shared<Product> FindProduct() const; // the product on offer for players who have none
    virtual void Grant() {}                      // gives what is bundled with the product, in the same save
    virtual Task<> Thank() { co_return; }        // plays when the player has got some
    Task<> ShowGain();                           // shows the new number, before the dialog closes

private:
    void InitPopup();
    void ShowState();
    void OnClick_Buy() { StartTask(this, Purchase()); }
    void OnClick_Quest();
    Task<> Purchase();

    Ref<Label> Title, Num, Time, GainNum;
    Ref<Transform> Picture;
    Ref<SceneObject> Buy, Quest;
    bool m_WantsToPlay = false;
    DESCRIBED(RefillPopup);
};
