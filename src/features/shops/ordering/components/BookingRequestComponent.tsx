/*
 * Offers a text field for a free request, and a wrapper that keeps the text as a list of notes.
 * What is typed replaces that list with a single note under RequestOrderKey.OTHER, and an effect
 * then reports the list to the parent.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { normalize } from '@/core/ui/sizes';
import { isDeepEqual } from '@/core/utils/values';
import { RequestOrderKey } from '../constants/orderRequests';
import type { RequestNote } from '../functions/orderTexts';

/** As much as the server takes. */
const MAX_REQUEST_LENGTH = 254;

interface OtherRequestProps {
  value?: string;
  onTextChanged: (text: string) => void;
}

export function OtherRequestComponent({ value, onTextChanged }: OtherRequestProps) {
  const { t } = useTranslation();
  return (
    <TextInputView
      multiline
      ignoreMultilineHeight
      isBorderInput
      maxLength={MAX_REQUEST_LENGTH}
      placeholder={t('hint_preview_payment_note')}
      value={value}
      onTextChanged={onTextChanged}
      textInputStyle={{ height: normalize(60) }}
    />
  );
}

interface BookingRequestProps {
  /** What to start from. */
  note?: readonly RequestNote[];
  onUpdateData?: (note: readonly RequestNote[]) => void;
  businessId?: string;
}

const NOTHING: readonly RequestNote[] = [];

/** A note in the customer's own words. It reports what it holds at the start and after each change. */
export function BookingRequestComponent({ note = NOTHING, onUpdateData }: BookingRequestProps) {
  const [{ given, held }, setState] = useState({ given: note, held: note });
  // The comparison goes by content, so a parent that builds an equal list in each render doesn't
  // wipe out what was typed. A new list with notes replaces the held one, but an empty one
  // doesn't: if 'no ice' was typed and note turns to [], 'no ice' stays.
  if (!isDeepEqual(given, note)) setState({ given: note, held: note.length > 0 ? note : held });
  const report = useEffectEvent((notes: typeof held) => onUpdateData?.(notes));
  // Depends on the held list alone, so a new onUpdateData doesn't cause a report. If the parent
  // hands back the very array it was given, held keeps its identity and nothing is reported twice.
  useEffect(() => report(held), [held]);
  return (
    <OtherRequestComponent
      value={held.find(({ key }) => key === RequestOrderKey.OTHER)?.content ?? ''}
      onTextChanged={content => setState({ given: note, held: [{ key: RequestOrderKey.OTHER, content }] })}
    />
  );
}
