#pragma once

#include "analytics/ActionLog.h"

// Records about purchases, offers and adverts.
namespace ActionLog {

// clang-format off
ACTION_LOG(currency_charges, Text product_id; Fraction cost_doll, cost; Text currency_code; Number charge_free_ccy,
           charge_paid_ccy, list_type, stage_type, charge_type, charge_route, ev_id; Text stage_id;
           Number prev_paid_ccy, prev_free_ccy, charge_rank, arppu_rank; Fraction charge_value; Text order_id);
ACTION_LOG(currency_spends, Number spend_type, related_id, num; Fraction cost; Text cost_detail; Number spend_free_ccy,
           spend_paid_ccy, stage_type, ev_id; Text stage_id; Number prev_free_ccy, prev_paid_ccy, charge_rank,
           arppu_rank; Fraction charge_value);
ACTION_LOG(sale_dialog, Number sale_id, result, place, stage_type, ev_id; Text stage_id; Number started, charge_rank;
           Fraction charge_value; Number arppu_rank);
ACTION_LOG(age_dialog, Number month_purchase; Text product_id; Number age_segment, result, age_change, count_total);
ACTION_LOG(offer_charges, Number offer_id, purchase_seg; Text product_id; Fraction cost_doll, cost; Text currency_code;
           Number charge_free_ccy, charge_paid_ccy, unlock_num);
ACTION_LOG(offer_release, Number offer_id, start_time, end_time);
ACTION_LOG(advert_offers, Number media; Text play_id, media_id; Number ad_play, type, stage_type, ev_id; Text stage_id);
ACTION_LOG(advert_watches, Number watch, watch_count, media; Text play_id, media_id; Number stage_type, ev_id;
           Text stage_id; Number today_ply, type, kind, amount, started, charge_rank, arppu_rank;
           Fraction charge_value);
ACTION_LOG(admob_dialog, Text media_id; Number type);
// clang-format on

// Called when an advert starts, or when the player refuses it. The type is the analytics' number for the advert's
// purpose.
void SendAdvertOffer(int32_t type, bool plays);
// Called when an advert has ended. isWatched tells whether the player has watched it to the end; count is the number of
// adverts today.
void SendAdvertWatch(int32_t type, bool isWatched, int32_t count, int32_t jewels = 0);
void SendAdvertRefused(int32_t type, int32_t count); // called after the player has refused an advert

// Called when the player closes an offer or buys it. The place is where it was shown.
void SendSaleDialog(int32_t offerId, bool isBought, int32_t place);

} // namespace ActionLog
