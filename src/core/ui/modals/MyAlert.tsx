/*
 * Shows a dialog with an optional icon, a title, a message and one of two button layouts. There
 * are three ways out: a button goes through press, the backdrop and the back button go through
 * dismiss, which the options can block, and the auto-hide timer calls close directly. Each of them
 * relies on close, which runs onCloseCallback and then asks the registry to close the modal.
 * useAutoHide also writes needCloseModal on the shared globalVariable, so that flag has to be set
 * back when the alert goes away.
 */
import { useEffect, useEffectEvent } from 'react';
import { View } from 'react-native';
import type { TextStyle, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { globalVariable } from '@/core/utils/globalVariable';
import { TwoButtonAtBottomType } from '../buttons/buttonTypes';
import { MyTwoButtonAtBottom } from '../buttons/MyTwoButtonAtBottom';
import { MyViewModalContainer } from '../layout/containers';
import { SuccessPicture, WarningPicture } from '../pictures/signs';
import { normalize, RadiusSizes, Spacing } from '../sizes';
import { MyTextBold, MyTextSm } from '../text/textVariants';
import { useTheme } from '../theme/ThemeProvider';
import { useCustomTheme } from '../theme/useCustomTheme';
import { MyAlertIconType, MyAlertType, type AlertButton, type AlertOptions } from './alertOptions';
import { DIALOG_WIDTH } from './dialogPieces';
import { Backdrop, ModalFrame } from './ModalFrame';
import { ModalName } from './modalNames';
import { closeModal } from './modalRegistry';
import { TextButtonRow } from './TextButtonRow';

interface MyAlertProps extends AlertOptions {
  visible?: boolean;
}

/**
 * Looked up by iconType only when the caller passes no icon of its own.
 */
const icons = {
  [MyAlertIconType.SUCCESS]: <SuccessPicture />,
  [MyAlertIconType.WARNING]: <WarningPicture />,
};

/** An auto-hiding alert survives a change of screen; all other modals are closed by one. */
function useAutoHide({ visible, options }: MyAlertProps, onHide: () => void) {
  const { autoHide = false, delayTimeHide = 2000 } = options ?? {};
  // The effect event calls the newest onHide without being a dependency, so a re-render doesn't
  // restart the countdown.
  const hide = useEffectEvent(onHide);
  useEffect(() => {
    if (!visible || !autoHide) return undefined;
    globalVariable.needCloseModal = false;
    const timer = setTimeout(hide, delayTimeHide);
    return () => clearTimeout(timer);
  }, [visible, autoHide, delayTimeHide]);
  // This cleanup must run only when the alert hides or unmounts. Inside the effect above, a new
  // delayTimeHide would trigger it too, while the alert is still shown.
  useEffect(() => {
    if (!visible) return undefined;
    return () => {
      globalVariable.needCloseModal = true;
    };
  }, [visible]);
}

/**
 * An icon centres the body and its text. renderTitle wins over title unless it returns null or
 * undefined.
 */
function AlertBody({
  icon,
  title,
  message,
  markup,
  renderTitle,
  renderContent,
  isLarge,
  ...props
}: MyAlertProps & { isLarge: boolean }) {
  const centred: ViewStyle | undefined = icon ? { alignItems: 'center' } : undefined;
  const alignment: TextStyle | undefined = icon ? { textAlign: 'center' } : undefined;
  return (
    <View style={[isLarge && { minHeight: normalize(50) }, centred]}>
      {icon && <View style={{ alignItems: 'center', marginTop: Spacing.xsm, marginBottom: Spacing.xsl }}>{icon}</View>}
      {renderTitle?.() ??
        (title ? (
          <MyTextBold role="heading" numberOfLines={5} style={[{ marginBottom: Spacing.xs }, alignment]}>
            {title}
          </MyTextBold>
        ) : null)}
      {message || markup ? (
        <MyTextSm
          markup={markup}
          numberOfLines={10}
          colorHighlight={props.colorMessageHighlight}
          onPress={props.onHighlightPress}
          style={alignment}
        >
          {message}
        </MyTextSm>
      ) : null}
      {renderContent}
    </View>
  );
}

interface LargeButtonsProps extends Pick<MyAlertProps, 'businessId' | 'buttonType'> {
  buttons: AlertButton[];
  onPress: (button?: AlertButton) => void;
}

/** At most two buttons. The cancel button is always on the left. */
function LargeButtons({ buttons, businessId, buttonType = TwoButtonAtBottomType.LEFT, onPress }: LargeButtonsProps) {
  const { color } = useCustomTheme(businessId);
  // find takes the first match for each side, so a pair of buttons fills both places only if
  // exactly one of them has the cancel style.
  const left = buttons.find(({ style }) => style === MyAlertType.CANCEL);
  const right = buttons.find(({ style }) => style !== MyAlertType.CANCEL);
  // A button without a partner gets a maximum width; a pair gets none from here.
  const alone: ViewStyle | undefined = left && right ? undefined : { maxWidth: normalize(150) };
  return (
    <MyTwoButtonAtBottom
      type={buttonType}
      showTopLine={false}
      btnLeft={left?.text}
      btnRight={right?.text}
      isShowLeft={Boolean(left)}
      isShowRight={Boolean(right)}
      rightButtonBackgroundColor={color.primary}
      rightButtonTitleColor={color.primaryContrast}
      btnLeftStyle={alone}
      btnRightStyle={alone}
      onPress={isLeft => onPress(isLeft ? left : right)}
      onLongPress={right?.onLongPress}
      style={{
        justifyContent: buttons.length === 1 ? 'center' : 'flex-end',
        paddingHorizontal: 0,
        paddingBottom: 0,
      }}
    />
  );
}

/** The app's one alert. Code opens it through the functions in `feedback`. */
export function MyAlert(props: MyAlertProps) {
  const { iconType, isLargeButton = true, options } = props;
  const { color } = useTheme();
  const { t } = useTranslation();
  // An iconType forces the large buttons, even when isLargeButton is false. An icon passed
  // directly doesn't.
  const isLarge = Boolean(iconType) || isLargeButton;
  const okay: AlertButton = { text: t('btn_alert_dialog_ok'), style: MyAlertType.DEFAULT };
  // Only a missing list gets the OK button here. An empty list stays empty for the large layout,
  // which then shows no button, while the small layout falls back to OK.
  const buttons = props.buttons ?? [okay];

  const close = () => {
    props.onCloseCallback?.();
    closeModal(ModalName.ALERT);
  };
  const dismiss = () => {
    // Any option locks the alert unless cancelable is true: without options or with {} it can be
    // dismissed, with { autoHide: true } it can't, and with { autoHide: true, cancelable: true }
    // it can. Buttons and the timer skip this check.
    const isLocked = options && Object.keys(options).length > 0 && options.cancelable !== true;
    if (!isLocked) close();
  };
  // The order is onCloseCallback, closeModal, then the button's own handler, so an alert opened by
  // that handler is requested only after this one was told to close. The button is undefined if
  // the pressed side has none.
  const press = (button?: AlertButton) => {
    close();
    button?.onPress?.();
  };
  useAutoHide(props, close);

  return (
    <ModalFrame visible={props.visible} onClose={dismiss} label={props.label ?? props.title ?? props.message}>
      <MyViewModalContainer style={{ justifyContent: 'center', paddingHorizontal: Spacing.md }}>
        <Backdrop onPress={dismiss} />
        <View
          style={{
            width: '100%',
            maxWidth: DIALOG_WIDTH,
            padding: Spacing.md,
            paddingTop: Spacing.xsl,
            borderRadius: RadiusSizes.md,
            backgroundColor: color.background.primary,
          }}
        >
          <AlertBody {...props} isLarge={isLarge} icon={props.icon ?? (iconType && icons[iconType])} />
          {isLarge ? (
            <LargeButtons
              buttons={buttons}
              businessId={props.businessId}
              buttonType={props.buttonType}
              onPress={press}
            />
          ) : (
            <TextButtonRow
              buttons={buttons.length > 0 ? buttons : [okay]}
              onPress={press}
              onLongPress={button => {
                // Closes first, as press does, because a long press doesn't go through press.
                close();
                button.onLongPress?.();
              }}
            />
          )}
        </View>
      </MyViewModalContainer>
    </ModalFrame>
  );
}
