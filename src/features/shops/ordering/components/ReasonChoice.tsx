/*
 * Renders a radio group from a list of reasons and, when the chosen one equals the `other` value,
 * a text field under it with an error line and a character count. It holds no state of its own:
 * the chosen reason and the written text come in as props, and each change goes back through the
 * callbacks. The parent therefore decides what finally counts as the reason.
 */
import { View } from 'react-native';
import type { TextKey } from '@/core/i18n/tables';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyCheckbox, TypeCheckBox } from '@/core/ui/controls/MyCheckbox';
import { FieldError } from '@/core/ui/forms/FieldError';
import { globalStyles } from '@/core/ui/globalStyles';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { MyRow } from '@/core/ui/layout/containers';
import { SectionHeight, Spacing } from '@/core/ui/sizes';
import { MyTextXsGray } from '@/core/ui/text/textVariants';

/**
 * The field applies this limit to the raw text, while the counter shows the trimmed length: "
 * late " takes 7 characters of the limit but shows as 4/254.
 */
const MAX_LENGTH = 254;

interface ReasonChoiceProps<Reason extends string> {
  /**
   * Each `reason` is also the React key, so it must be unique within the list.
   */
  reasons: readonly { reason: Reason; title: string }[];
  selected?: Reason;
  onSelect: (reason: Reason) => void;
  /** The reason that the person writes. Nothing else shows the text field. */
  other: Reason;
  text: string;
  onTextChanged: (text: string) => void;
  placeholder: TextKey;
  /** Shown as long as nothing is written. */
  missing: TextKey;
}

/** One of several reasons, or the person's own words. */
export function ReasonChoice<Reason extends string>(props: ReasonChoiceProps<Reason>) {
  const { reasons, selected, text } = props;
  const { t } = useTranslation();
  // Text of nothing but spaces counts as missing. The error is worked out on every render but is
  // visible only while the text field is.
  const error = text.trim() ? undefined : t(props.missing);
  return (
    <>
      <View role="radiogroup">
        {reasons.map(({ reason, title }) => (
          <MyCheckbox
            key={reason}
            role="radio"
            type={TypeCheckBox.CIRCLE}
            isChecked={reason === selected}
            leftText={title}
            numberOfLines={2}
            onClick={() => props.onSelect(reason)}
            style={{ minHeight: SectionHeight, paddingHorizontal: Spacing.md }}
          />
        ))}
      </View>
      {selected === props.other && (
        <>
          <TextInputView
            multiline
            isBorderInput
            isFirst
            maxLength={MAX_LENGTH}
            placeholder={t(props.placeholder)}
            value={text}
            onTextChanged={props.onTextChanged}
            error={error}
          />
          <MyRow style={{ paddingEnd: Spacing.md }}>
            <View style={globalStyles.fill}>
              <FieldError text={error} />
            </View>
            <MyTextXsGray
              style={{ paddingVertical: Spacing.xxs }}
            >{`${text.trim().length}/${MAX_LENGTH}`}</MyTextXsGray>
          </MyRow>
        </>
      )}
    </>
  );
}
