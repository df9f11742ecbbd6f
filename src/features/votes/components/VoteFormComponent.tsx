import CalendarDays from 'lucide-react-native/icons/calendar-days';
import List from 'lucide-react-native/icons/list';
import Trash2 from 'lucide-react-native/icons/trash-2';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { OptionRequest, PollRequest } from '@/core/network/services/postRequests';
import { MyErrorMessageComponent } from '@/core/ui/buttons/MyErrorMessageComponent';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { MyCheckbox } from '@/core/ui/controls/MyCheckbox';
import { FieldError } from '@/core/ui/forms/FieldError';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { LineSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { showAlertDialog, showError } from '@/core/utils/feedback';
import { PollType } from '@/features/messages/constants/poll';
import { isDatePoll } from '@/features/messages/functions/pollOptions';
import { pickDayWithPlans } from '../data/pickDay';
import { emptyOptions, MIN_OPTIONS } from '../functions/voteForm';
import { AddOptionButton } from './AddOptionButton';
import { OptionField } from './OptionField';

interface VoteFormProps {
  poll: PollRequest;
  /** Counted from 1. */
  number: number;
  errorOf: (field: 'title' | `options.${number}.text`) => string | undefined;
  onChange: (poll: PollRequest) => void;
  onRemove: () => void;
}

const KINDS = [
  { type: PollType.CONTENT, title: 'btn_create_vote_content', Icon: List },
  { type: PollType.DATE, title: 'btn_create_vote_date', Icon: CalendarDays },
];

const SETTINGS = [
  ['allow_multiple_choices', 'title_create_vote_option_multiple_choice'],
  ['is_anonymous', 'title_create_vote_option_anonymous_choice'],
  ['allow_others_to_add_choices', 'title_create_vote_option_allow_user_add_option'],
] as const;

function KindChips({ poll, onChange }: VoteFormProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const askToReset = (type: PollType) =>
    showAlertDialog({
      title: t('title_change_vote_form_type'),
      message: t('title_change_vote_form_type_desc'),
      buttons: [
        { text: t('btn_app_cancel'), style: 'cancel' },
        { text: t('btn_app_apply'), onPress: () => onChange({ ...poll, type, options: emptyOptions() }) },
      ],
    });
  const marked = { borderColor: color.primary, backgroundColor: color.primaryLight };
  return KINDS.map(({ type, title, Icon }) => (
    <MyTouchableOpacity
      key={type}
      aria-pressed={type === poll.type}
      style={[styles.chip, type === poll.type ? marked : { borderColor: color.interface[30] }]}
      onPress={() => askToReset(type)}
    >
      <Icon size={normalize(16)} color={type === poll.type ? color.primary : color.interface[60]} />
      <MyTextSm numberOfLines={1}>{t(title)}</MyTextSm>
    </MyTouchableOpacity>
  ));
}

/** One poll in the vote editor. */
export function VoteFormComponent(props: VoteFormProps) {
  const { poll, errorOf, onChange } = props;
  const { t } = useTranslation();
  const { color } = useTheme();

  const setOptions = (options: OptionRequest[]) => onChange({ ...poll, options });
  const setOption = (position: number, changed: OptionRequest) =>
    setOptions(poll.options.map((option, i) => (i === position ? changed : option)));
  const removeOption = (position: number) =>
    poll.options.length > MIN_OPTIONS
      ? setOptions(poll.options.filter((_, i) => i !== position))
      : showError(t('msg_create_vote_minimum_option'));

  return (
    <View
      role="group"
      aria-label={`${t('title_message_vote')} ${props.number}`}
      style={[styles.card, { borderColor: color.background.secondary }]}
    >
      <View style={styles.kinds}>
        <KindChips {...props} />
        <MyIconButton
          aria-label={t('title_delete_vote')}
          icon={<Trash2 size={normalize(22)} color={color.interface[60]} />}
          style={styles.remove}
          onPress={props.onRemove}
        />
      </View>
      <TextInputView
        isRequired
        isShowCount
        label={t('title_create_vote_title')}
        placeholder={t('hint_create_vote_content')}
        maxLength={100}
        value={poll.title}
        onTextChanged={title => onChange({ ...poll, title })}
        error={errorOf('title')}
      />
      <FieldError text={errorOf('title')} />
      <View style={styles.fields}>
        {poll.options.map((option, i) => {
          const error = errorOf(`options.${i}.text`);
          const pick = () => void pickDayWithPlans(text => setOption(i, { ...option, text }));
          return (
            // oxlint-disable-next-line react/no-array-index-key -- new options have no ids, and their fields are controlled
            <View key={i}>
              <OptionField
                option={option}
                name={`${t('title_create_vote_option')} ${i + 1}`}
                error={error}
                onPickDay={isDatePoll(poll) ? pick : undefined}
                onChange={changed => setOption(i, changed)}
                onRemove={() => removeOption(i)}
              />
              {error && <MyErrorMessageComponent errorMessage={error} errorStyle={styles.error} />}
            </View>
          );
        })}
        <AddOptionButton onPress={() => setOptions([...poll.options, { text: '' }])} />
        {SETTINGS.map(([setting, label]) => (
          <MyCheckbox
            key={setting}
            isChecked={!!poll.settings?.[setting]}
            rightText={t(label)}
            onClick={isOn => onChange({ ...poll, settings: { ...poll.settings, [setting]: isOn } })}
          />
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { marginTop: Spacing.md, paddingTop: Spacing.md, borderTopWidth: Spacing.xs },
  kinds: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs, marginHorizontal: Spacing.md },
  chip: {
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xls,
    height: normalize(34),
    paddingHorizontal: Spacing.sm,
    borderWidth: LineSizes.xs,
    borderRadius: normalize(17),
  },
  remove: { marginStart: 'auto' },
  fields: { gap: Spacing.smd, marginTop: Spacing.smd, marginHorizontal: Spacing.md },
  error: { marginHorizontal: normalize(34), paddingBottom: 0 },
});
