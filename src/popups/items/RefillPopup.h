#pragma once

#include "popups/shop/SellingPopup.h"

// How many hearts or tickets there are, and when the next one comes. Who has none can buy some.
class RefillPopup : public SellingPopup {
public:
    void OnUpdate() override;

protected:
    struct Kind {
        int32_t Product = 0;
        Define::ActionLog::USE_SPOT Use{};
        Define::ActionLog::CHARGE_LIST_TYPE Store{};
        std::string_view EmptyTitle, Title;
        std::string_view Next;       // when the next one comes
        bool ClosesRefilled = false; // by the jewel store
    };
    struct State {
        int32_t Count = 0;
        bool IsFull = false;
        int64_t NextSeconds = 0;    // until the next one
        int64_t EndlessSeconds = 0; // none is spent so long
    };

    static Task<bool> Show(Text address);
    virtual const Kind& GetKind() const;
    virtual State GetState() const { return {}; }
    virtual Shared<Product> FindProduct() const; // that is sold to who has none
    virtual void Grant() {}                      // what comes with it, in the same save
    virtual Task<> Thank() { co_return; }        // after the purchase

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
