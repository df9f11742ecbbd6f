import ArrowLeft from 'lucide-react-native/icons/arrow-left';
import X from 'lucide-react-native/icons/x';
import { useState, type ReactNode } from 'react';
import { View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { leavePage } from '@/core/navigation/formPages';
import { FontSizes, normalize, Spacing } from '../sizes';
import { MyText } from '../text/MyText';
import { useTheme } from '../theme/ThemeProvider';
import { HeaderContainer, headerStyles } from './HeaderContainer';
import { SidedComponent, type SidedComponentProps } from './SidedComponent';
import { Title, type TitleProps } from './Title';

export interface MyHeaderProps extends Omit<TitleProps, 'onPress'>, Pick<SidedComponentProps, 'TouchableComponent'> {
  onTitlePress?: () => void;
  titleCustomComponent?: ReactNode;
  hideLeftComponent?: boolean;
  disableLeftComponent?: boolean;
  leftCustomComponent?: ReactNode;
  backColor?: string;
  leftComponentStyle?: StyleProp<ViewStyle>;
  onLeftPress?: () => void;
  hideRightComponent?: boolean;
  disableRightComponent?: boolean;
  rightCustomComponent?: ReactNode;
  rightText?: string;
  rightTextStyle?: StyleProp<TextStyle>;
  rightComponentStyle?: StyleProp<ViewStyle>;
  onRightPress?: () => void;
  /** The accessibility label of an icon-only right button. */
  rightLabel?: string;
  /** What the title must leave free at the right for buttons that the screen itself puts there. */
  rightRoom?: number;
  hideLine?: boolean;
  style?: StyleProp<ViewStyle>;
}

const BACK_ICON = normalize(24);
const CROSS_ROOM = Spacing.xs + BACK_ICON + Spacing.md;
/** What a side with an icon takes from the title. */
const SIDE_ROOM = normalize(44);

function LeftSide(props: MyHeaderProps) {
  const { color } = useTheme();
  const { t } = useTranslation();
  return (
    <SidedComponent
      aria-label={t('label_app_back')}
      TouchableComponent={props.TouchableComponent}
      disable={props.disableLeftComponent}
      customComponent={
        props.leftCustomComponent ?? <ArrowLeft size={BACK_ICON} color={props.backColor ?? color.text[100]} />
      }
      onPress={props.onLeftPress ?? leavePage}
      style={[headerStyles.leftComponentStyle, props.leftComponentStyle]}
    />
  );
}

function RightSide({
  rightText,
  rightCustomComponent,
  disableRightComponent,
  ...props
}: MyHeaderProps & Pick<SidedComponentProps, 'onLayout'>) {
  const { color } = useTheme();
  const isEmpty = !rightCustomComponent && !rightText;
  return (
    <SidedComponent
      aria-label={props.rightLabel ?? rightText}
      TouchableComponent={props.TouchableComponent}
      aria-hidden={isEmpty}
      disable={disableRightComponent || isEmpty}
      customComponent={
        rightCustomComponent ??
        (rightText ? (
          <MyText
            style={[
              { fontSize: FontSizes.sm, color: disableRightComponent ? color.text[40] : color.secondary },
              props.rightTextStyle,
            ]}
          >
            {rightText}
          </MyText>
        ) : null)
      }
      onPress={props.onRightPress}
      onLayout={props.onLayout}
      style={[headerStyles.rightComponentStyle, { alignItems: 'flex-end' }, props.rightComponentStyle]}
    />
  );
}

/** A screen's header: back button, title and an optional right action. */
export function MyHeader(props: MyHeaderProps) {
  const [measured, setMeasured] = useState(SIDE_ROOM);
  const rightRoom = props.rightRoom ?? measured;
  const isBetweenSides = !props.titleCustomComponent && !props.hideLeftComponent;
  return (
    <HeaderContainer hideLine={props.hideLine} style={props.style}>
      {/* The title stands in the middle as long as it fits there, and moves towards the back button before it is cut. */}
      {isBetweenSides && <View style={{ width: rightRoom, minWidth: SIDE_ROOM, flexShrink: 1000 }} />}
      {props.titleCustomComponent ?? (
        <Title
          title={props.title}
          titleStyle={props.titleStyle}
          titleTextStyle={props.titleTextStyle}
          onPress={props.onTitlePress}
          showTitleIcon={props.showTitleIcon}
          titleIcon={props.titleIcon}
          needShortenTitle={props.needShortenTitle}
          disableLogoPress={props.disableLogoPress}
        />
      )}
      {!props.hideLeftComponent && <LeftSide {...props} />}
      {isBetweenSides && <View style={{ width: rightRoom }} />}
      {!props.hideRightComponent && (
        <RightSide
          {...props}
          onLayout={({ nativeEvent }) =>
            setMeasured(Math.max(SIDE_ROOM, Math.ceil(nativeEvent.layout.width) + Spacing.md + Spacing.xs))
          }
        />
      )}
    </HeaderContainer>
  );
}

/** The header of dialogs and sheets: title at the start, close button at the end. */
export function MyModalHeader(props: MyHeaderProps) {
  const { color } = useTheme();
  const { t } = useTranslation();
  return (
    <MyHeader
      hideLeftComponent
      titleStyle={{ flex: 1, marginStart: Spacing.md, marginEnd: props.hideRightComponent ? Spacing.md : CROSS_ROOM }}
      rightCustomComponent={<X size={BACK_ICON} color={color.interface[80]} />}
      rightLabel={t('btn_qr_code_popup_close')}
      style={{ marginTop: Spacing.xls }}
      showTitleIcon={false}
      {...props}
    />
  );
}
