#pragma once

#include "analytics/ActionLog.h"

// Purchases, offers and adverts.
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

// An advert is about to play, or the player doesn't want to see it. The type is the number by which the analytics know
// what it is for.
void SendAdvertOffer(int32_t type, bool plays);
// It has ended, seen whole or not. The count is the day's.
void SendAdvertWatch(int32_t type, bool isWatched, int32_t count, int32_t jewels = 0);
void SendAdvertRefused(int32_t type, int32_t count); // the player didn't want to see it

// The player has seen an offer that was shown at this place, and left it or bought it.
void SendSaleDialog(int32_t offerId, bool isBought, int32_t place);

} // namespace ActionLog
