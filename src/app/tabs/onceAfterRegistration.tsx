/*
 * Shows up to two dialogs to a new account, one after the other. Two flags in globalVariable, set
 * elsewhere, say which are due; each is cleared as its dialog is shown, so a repeated call doesn't
 * bring it back. Closing the points dialog leads on to the business card.
 */
import Gift from 'lucide-react-native/icons/gift';
import IdCard from 'lucide-react-native/icons/id-card';
import { View } from 'react-native';
import i18n from '@/core/i18n/i18n';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { MyTextBold, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { showAlertDialog } from '@/core/utils/feedback';
import { globalVariable } from '@/core/utils/globalVariable';
import { makeTextHighlight } from '@/core/utils/markup';

const PICTURE = normalize(64);
const centred = { alignItems: 'center', gap: Spacing.sm, padding: Spacing.md } as const;

/**
 * Texts here come from i18n.t and not from a hook, so the dialogs can be opened by a plain
 * function outside any component.
 */
function CardSuggestion() {
  const { color } = useTheme();
  return (
    <View style={centred}>
      <IdCard size={PICTURE} color={color.primaryDefault} strokeWidth={1.4} />
      <MyTextBold>{i18n.t('title_business_card_suggest_modal_add')}</MyTextBold>
      <MyText style={{ textAlign: 'center' }}>{i18n.t('title_business_card_suggest_modal_add_desc')}</MyText>
    </View>
  );
}

function PointsReceived() {
  const { color } = useTheme();
  // The points are marked up before they are put into the translated sentence, so only they take
  // the highlight colour, wherever a language places them.
  const points = makeTextHighlight(i18n.t('title_referral_code_point'));
  return (
    <View style={centred}>
      <Gift size={PICTURE} color={color.primaryDefault} strokeWidth={1.4} />
      <MyText
        markup={i18n.t('title_referral_code_get_point_to_wallet').format(points)}
        style={{ textAlign: 'center' }}
        colorHighlight={color.secondary}
      />
      <MyTextXsGray style={{ textAlign: 'center' }}>{i18n.t('title_referral_code_point_guide')}</MyTextXsGray>
    </View>
  );
}

/**
 * Has two callers: greetNewAccount directly, if no points are due, and the points dialog when it
 * closes. Does nothing unless its own flag is set.
 */
function suggestBusinessCard() {
  if (!globalVariable.needShowAddBusinessCardSuggestion) return;
  globalVariable.needShowAddBusinessCardSuggestion = false;
  showAlertDialog({
    label: i18n.t('title_business_card_suggest_modal_add'),
    renderContent: <CardSuggestion />,
    buttons: [
      { text: i18n.t('btn_business_card_suggest_modal_skip'), style: 'cancel' },
      {
        text: i18n.t('btn_business_card_suggest_modal_create'),
        onPress: () => navigate(ScreenConstant.CREATE_BUSINESS_CARD_SCREEN),
      },
    ],
  });
}

/** After registration, shows the welcome points once, and then suggests a business card. */
export function greetNewAccount() {
  // With both flags set, the first call shows the points and closing them shows the suggestion; a
  // second call then shows neither. With only the card's flag set, the suggestion comes at once.
  if (!globalVariable.needShowPointPopup) return suggestBusinessCard();
  globalVariable.needShowPointPopup = false;
  showAlertDialog({
    label: i18n.t('title_referral_code_get_point_to_wallet').format(i18n.t('title_referral_code_point')),
    renderContent: <PointsReceived />,
    buttons: [{ text: i18n.t('title_referral_code_alert_got_it') }],
    onCloseCallback: suggestBusinessCard,
  });
}
