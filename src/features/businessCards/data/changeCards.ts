/*
 * Each exported function only opens a dialog, and the request starts from its confirming button.
 * It runs through `underOverlay`, whose second callback brings the store up to date after a
 * success. Both paths also note the change, so that a list asked for earlier can't put the old
 * card back when it arrives.
 */
import i18n from '@/core/i18n/i18n';
import { createOnce } from '@/core/network/createOnce';
import { unlessGone } from '@/core/network/failure';
import { businessCardApis } from '@/core/network/services/laterRegistry';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { showAlertDialog } from '@/core/utils/feedback';
import { getBusinessCardStore } from './businessCardStore';
import { noteCardChange } from './fetchCards';

interface CardKey {
  card_id: string;
}

/** A renewal is known by the new end of the card's period. After a lost answer that shows whether it has been paid. */
const renewOnce = ({ card_id }: CardKey) =>
  createOnce({
    what: `renewal of business card ${card_id}`,
    // The stored end of the period serves as the known id. If the store says 1 April and the
    // server now says 1 May, `find` sees a new value and returns the card, so the renewal isn't
    // paid for again.
    readKnown: () => [getBusinessCardStore().getCardItem(card_id)?.expired_at ?? ''],
    create: () => businessCardApis.renewBusinessCard({ card_id }),
    async find(isNew) {
      const card = await businessCardApis.fetchBusinessCardDetail({ card_id });
      return isNew({ id: card.expired_at ?? '' }) ? card : undefined;
    },
  });

const renew = (request: CardKey) =>
  underOverlay(
    () => renewOnce(request),
    card => {
      noteCardChange(request.card_id);
      if (card) getBusinessCardStore().createOrUpdateCardList([card]);
    },
  );

/**
 * A card that the server no longer has counts as deleted, so another try after a lost answer still
 * removes it here.
 */
const remove = ({ card_id }: CardKey) =>
  underOverlay(
    () => unlessGone(businessCardApis.deleteBusinessCard({ card_id })),
    () => {
      noteCardChange(card_id);
      // Listeners may still need the card.
      myEmitter.emit(EmitEventConstant.BUSINESS_CARD_CHANGED, { action: 'DELETED', businessCardId: card_id });
      getBusinessCardStore().deleteCardItem(card_id);
    },
  );

/** Asks first, since it costs points. */
export const renewBusinessCard = (request: CardKey) =>
  showAlertDialog({
    message: i18n.t('title_total_amount_via_v_renew_warning'),
    buttons: [
      { text: i18n.t('btn_total_amount_via_v_renew_cancel'), style: 'cancel' },
      { text: i18n.t('btn_total_amount_via_v_renew_confirm'), onPress: () => void renew(request) },
    ],
  });

export const deleteBusinessCardConfirm = (request: CardKey) =>
  showAlertDialog({
    message: i18n.t('title_business_card_delete_confirm'),
    buttons: [
      { text: i18n.t('btn_app_cancel'), style: 'cancel' },
      { text: i18n.t('btn_app_confirm'), onPress: () => void remove(request) },
    ],
  });
