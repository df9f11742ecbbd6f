import i18n from '@/core/i18n/i18n';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { BusinessCard } from '@/core/network/answers/businessCards';
import { createOnce } from '@/core/network/createOnce';
import { RequestFailure } from '@/core/network/failure';
import type { BusinessCardFields } from '@/core/network/services/businessCard';
import { businessCardApis } from '@/core/network/services/laterRegistry';
import { uploadApi } from '@/core/network/services/registry';
import { FileSource } from '@/core/network/upload/vocabulary';
import { interactions } from '@/core/platform/interactions';
import { MyAlertIconType } from '@/core/ui/modals/alertOptions';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { showMyAlert } from '@/core/utils/feedback';
import { filledFields, type CardDraft } from '../functions/cardForm';
import { getBusinessCardStore, hasOwnCard } from './businessCardStore';
import { checkAndUploadFiles } from './checkAndUploadFiles';
import { fetchOwnCards, noteCardChange } from './fetchCards';

/**
 * Resolves to what the card's request sends. What has been uploaded is kept in the draft, so that another try doesn't
 * upload it again.
 */
async function uploadPictures(draft: CardDraft): Promise<BusinessCardFields> {
  if (draft.avatarLocal) {
    const [stored] = await uploadApi.uploadFiles([draft.avatarLocal], FileSource.DEFAULT);
    if (!stored) throw new RequestFailure('unreadable', { message: i18n.t('error_upload_file') });
    draft.avatar = stored.url;
    draft.avatarLocal = undefined;
  }
  if (draft.card_images) draft.card_images = await checkAndUploadFiles(draft.card_images);
  if (draft.product_images) draft.product_images = await checkAndUploadFiles(draft.product_images);
  const { avatarLocal: _, ...fields } = draft;
  return fields;
}

function store(card: BusinessCard, action: 'CREATED' | 'UPDATED') {
  noteCardChange(card.id);
  getBusinessCardStore().createOrUpdateCardList([card]);
  myEmitter.emit(EmitEventConstant.BUSINESS_CARD_CHANGED, {
    action,
    businessCardId: card.id,
    creatorId: card.user_id,
  });
}

/** No card is paid for before its price was on the screen: offline the form couldn't tell that there is a first one. */
async function readOwnCards(wasFree: boolean) {
  const own = await fetchOwnCards();
  if (wasFree && own.length > 0)
    throw new RequestFailure('cancelled', { message: i18n.t('title_total_amount_via_v_warning') });
  return own.map(({ id }) => id);
}

const whatOf = ({ company_name }: Pick<BusinessCard, 'company_name'>) => `business card: ${company_name}`;

/** Creates the card and takes its fee once, however often the person has to try. */
const createCardOnce = (fields: BusinessCardFields, keptAs: string | undefined) => {
  const wasFree = !hasOwnCard(getBusinessCardStore().cardList);
  return createOnce({
    what: whatOf(fields),
    keptAs,
    readKnown: () => readOwnCards(wasFree),
    create: () => businessCardApis.createBusinessCard(filledFields(fields)),
    find: async isNew => (await fetchOwnCards()).find(card => isNew(card, whatOf(card))),
    update: ({ id }) => businessCardApis.updateBusinessCard({ ...fields, card_id: id }),
  });
};

const offerAnotherCard = () =>
  showMyAlert({
    iconType: MyAlertIconType.SUCCESS,
    options: { cancelable: false },
    title: i18n.t('msg_business_card_create_success'),
    message: i18n.t('title_business_card_create_success_desc'),
    buttons: [
      { text: i18n.t('btn_business_card_create_success_cancel'), style: 'cancel' },
      {
        text: i18n.t('btn_business_card_create_success_continue'),
        onPress: () => navigate(ScreenConstant.CREATE_BUSINESS_CARD_SCREEN, {}),
      },
    ],
  });

/** Call it with the same draft after a failure. `keptAs` is the name of the form's. */
export async function createCard(draft: CardDraft, keptAs?: string) {
  const isCreated = await underOverlay(
    async () => createCardOnce(await uploadPictures(draft), keptAs),
    card => card && store(card, 'CREATED'),
  );
  // A change of screen closes dialogs, and the form closes first.
  if (isCreated) interactions.runAfter(offerAnotherCard);
  return isCreated;
}

export const updateCard = (cardId: string, changes: CardDraft) =>
  underOverlay(
    async () => businessCardApis.updateBusinessCard({ ...(await uploadPictures(changes)), card_id: cardId }),
    card => store(card, 'UPDATED'),
  );
