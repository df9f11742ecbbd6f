/*
 * Lets a person write a new business card or edit one, with a preview before anything is saved.
 * The route's id chooses between an empty form, a form filled from the stored card, and a loading
 * screen shown while the store has no such card. Both forms share one editor, which turns the
 * submitted values into a save function and pushes the detail screen with a draft and a callback.
 * The save runs only when that callback is called, and a successful one ends the form under the
 * key it was kept by.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { endForm } from '@/core/navigation/formPages';
import { navigate, push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import type { BusinessCard } from '@/core/network/answers/businessCards';
import { MyPrimaryBottomButton } from '@/core/ui/buttons/bottomButtons';
import { DividerType } from '@/core/ui/buttons/buttonTypes';
import { useCheckedForm } from '@/core/ui/forms/useCheckedForm';
import { MyHeaderButtonSave } from '@/core/ui/headers/MyHeaderButtonSave';
import { MyDivider } from '@/core/ui/layout/dividers';
import { MyKeyboardAwareScrollView } from '@/core/ui/layout/MyKeyboardAwareScrollView';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { FailedRequest } from '@/core/ui/lists/FailedRequest';
import { HomeLoading } from '@/core/ui/lists/screenStates';
import { Spacing } from '@/core/ui/sizes';
import { showErrorValidate } from '@/core/utils/feedback';
import { isEmpty } from '@/core/utils/values';
import { useProfile } from '@/features/friends/hooks/useProfile';
import { getUserNameByProfile } from '@/features/people/functions/userDisplayName';
import { BusinessCardBaseInfoForm } from '../components/BusinessCardBaseInfoForm';
import { BusinessCardContactForm } from '../components/BusinessCardContactForm';
import { BusinessCardImageForm } from '../components/BusinessCardImageForm';
import type { CardFormState } from '../components/cardFormState';
import { useBusinessCard } from '../data/businessCardStore';
import { fetchCard, fetchOwnCards } from '../data/fetchCards';
import { createCard, updateCard } from '../data/saveCards';
import { cardDraft, cardForm, cardRules, changedFields, phoneRows, type CardForm } from '../functions/cardForm';
import { useFetchBusinessCardDetail } from '../hooks/useFetchBusinessCardDetail';

interface CreateBusinessCardParams {
  /** The card to edit. */
  id?: string;
}

/**
 * Merges this route's parameters into the shared map, which gives the useRouteParams call below
 * its type.
 */
declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.CREATE_BUSINESS_CARD_SCREEN]: CreateBusinessCardParams;
  }
}

interface CardEditorProps {
  form: CardFormState;
  keptAs: string;
  title: string;
  /** Saves what is previewed, and resolves to whether it did. */
  prepareSave: (form: CardForm) => () => Promise<boolean>;
  isCreate?: boolean;
}

function CardEditor({ form, keptAs, title, prepareSave, isCreate = false }: CardEditorProps) {
  const { t } = useTranslation();
  function openPreview(values: CardForm) {
    // Called before the preview is pushed, so the save is bound to the values being previewed and
    // not to whatever the form holds later.
    const save = prepareSave(values);
    push(ScreenConstant.BUSINESS_CARD_DETAIL_SCREEN, {
      cardData: cardDraft(values) as object,
      async callback() {
        const isSaved = await save();
        // The form ends only after a successful save. When the save resolves to false, what was
        // typed stays under its key, and the preview receives false as well.
        if (isSaved) endForm(keptAs);
        return isSaved;
      },
      isCreate,
    });
  }
  const submit = () => void form.submit(openPreview, showErrorValidate);
  const previewTitle = t('btn_business_card_create_preview');
  return (
    <TitledScreen
      title={title}
      rightCustomComponent={<MyHeaderButtonSave />}
      rightLabel={t('btn_app_save')}
      onRightPress={submit}
    >
      <MyKeyboardAwareScrollView>
        <BusinessCardBaseInfoForm form={form} />
        <MyDivider type={DividerType.md} style={styles.divider} />
        <BusinessCardContactForm form={form} />
        <MyDivider type={DividerType.md} style={styles.divider} />
        <BusinessCardImageForm form={form} />
        <View style={styles.end} />
      </MyKeyboardAwareScrollView>
      <MyPrimaryBottomButton title={previewTitle} onPress={submit} />
    </TitledScreen>
  );
}

/**
 * The form, the editor and createCard must all use this one key, as it ties the kept input to the
 * card being saved.
 */
const NEW_CARD = 'new business card';

function NewCard() {
  const { t } = useTranslation();
  // Until there is a profile, the form gets no `start` values. After that, a missing email becomes
  // an empty text and a missing phone gives an empty list to phoneRows.
  const { profile } = useProfile(undefined, false, true);
  const [empty] = useState(() => cardForm());
  // What is known of the person fills only what hasn't been touched.
  const form = useCheckedForm(empty, cardRules, {
    start: profile && {
      contact_person_name: getUserNameByProfile(profile),
      email: profile.email ?? '',
      phone_numbers: phoneRows(profile.phone ? [profile.phone] : []),
    },
    keptAs: NEW_CARD,
  });
  // So that the preview can tell whether the card costs anything.
  useEffect(() => void fetchOwnCards().catch(() => {}), []);
  return (
    <CardEditor
      isCreate
      title={t('title_business_card_create')}
      form={form}
      keptAs={NEW_CARD}
      prepareSave={values => {
        // Built when the preview opens, not when it is confirmed, so a second attempt from the
        // same preview sends the same draft.
        const draft = cardDraft(values);
        return () => createCard(draft, NEW_CARD);
      }}
    />
  );
}

function KnownCard({ card }: { card: BusinessCard }) {
  const { t } = useTranslation();
  const [empty] = useState(() => cardForm());
  // Taken once, on the first render. A later change of the card in the store doesn't replace the
  // record the form started from.
  const [record] = useState(() => cardForm(card));
  // The state of the card that edits are compared with. It is a ref because a fresh answer has to
  // reach the next prepareSave without a render.
  const newest = useRef(record);
  const keptAs = `business card ${card.id}`;
  const form = useCheckedForm(empty, cardRules, {
    record,
    async fetchNewest() {
      // If the fetch yields no card, the one passed in serves instead. If it throws, the previous
      // comparison base stays in place.
      newest.current = cardForm((await fetchCard(card.id)) ?? card);
      return newest.current;
    },
    // Sends the phone numbers through the draft and back into rows, so that they are in the form
    // they would have if read from a saved card.
    asStored: values => ({ ...values, phone_numbers: phoneRows(cardDraft(values).phone_numbers ?? []) }),
    keptAs,
  });
  // Names of the fields that went out in any earlier attempt from this screen. They are handed to
  // changedFields for each new preview.
  const sentFields = useRef(new Set<string>());
  return (
    <CardEditor
      title={t('title_business_card_edit')}
      form={form}
      keptAs={keptAs}
      prepareSave={values => {
        // Compared with the newest record known at this moment. A fetch that finishes while the
        // preview is open doesn't alter these changes.
        const changes = changedFields(newest.current, values, sentFields.current);
        return async () => {
          // With nothing to send there is no request. Returning true makes the editor end the form
          // just as after a real save.
          if (isEmpty(changes)) {
            navigate(ScreenConstant.BUSINESS_CARD_LIST_SCREEN);
            return true;
          }
          // Noted before the request is made, so a field counts as sent even if the update then
          // fails.
          for (const field of Object.keys(changes)) sentFields.current.add(field);
          return updateCard(card.id, changes);
        };
      }}
    />
  );
}

/** A card that hasn't been seen since the app was started. */
function UnknownCard({ id }: { id: string }) {
  const { t } = useTranslation();
  // This view never shows the card itself. The screen below replaces it with the form once
  // useBusinessCard returns the card.
  const { error, refetch } = useFetchBusinessCardDetail(id);
  return (
    <TitledScreen title={t('title_business_card_edit')}>
      {error === undefined ? <HomeLoading /> : <FailedRequest message={error} onRetry={refetch} />}
    </TitledScreen>
  );
}

/** Writes a new business card, or edits one. */
export function CreateBusinessCardScreen() {
  const { id } = useRouteParams(ScreenConstant.CREATE_BUSINESS_CARD_SCREEN);
  // Stays above the early return because hooks must run in the same order on every render, so it
  // is also called without an id.
  const card = useBusinessCard(id);
  if (!id) return <NewCard />;
  // The key remounts the form for another id. Without it, the record, the comparison base and the
  // sent fields of the previous card would be kept.
  return card ? <KnownCard key={id} card={card} /> : <UnknownCard id={id} />;
}

const styles = StyleSheet.create({
  divider: { marginTop: Spacing.xl },
  end: { height: Spacing.xl },
});
