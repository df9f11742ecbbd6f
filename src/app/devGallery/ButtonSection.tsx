/*
 * Lays out buttons, check boxes, switches, stars and a stepper in their various states, to be
 * looked at and tried. The buttons are static examples that take no part in any state. The
 * controls that can be changed sit in a component of their own, Choices, which holds their values
 * and hands the setters straight to them.
 */
import Heart from 'lucide-react-native/icons/heart';
import { useState } from 'react';
import { View } from 'react-native';
import {
  MyAddButton,
  MyBottomButtons,
  MyDownloadFromButton,
  MySaveBottomButton,
} from '@/core/ui/buttons/bottomButtons';
import { TwoButtonAtBottomType } from '@/core/ui/buttons/buttonTypes';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { MySecondaryBottomButton, MySecondaryButton } from '@/core/ui/buttons/MySecondaryButton';
import { MyTwoButtonAtBottom } from '@/core/ui/buttons/MyTwoButtonAtBottom';
import { MyButtonPrimaryLight, MyIconButton, MyPrimaryTextButton } from '@/core/ui/buttons/smallButtons';
import { MyCheckbox, TypeCheckBox } from '@/core/ui/controls/MyCheckbox';
import { MySwitchView } from '@/core/ui/controls/MySwitchView';
import { QuantityStepper } from '@/core/ui/controls/QuantityStepper';
import { StarRating } from '@/core/ui/controls/StarRating';
import { MyRow } from '@/core/ui/layout/containers';
import { MyDivider } from '@/core/ui/layout/dividers';
import { ButtonSize, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { Example } from './Example';

/**
 * Shared by examples of both components, so a change here moves them all. The switches, the
 * secondary buttons and the bars do without it and start at the edge that Example gives them.
 */
const inset = { paddingHorizontal: Spacing.md, gap: Spacing.sm };

/**
 * Holding the state here rather than in ButtonSection means that a tap renders these controls
 * again and leaves the buttons above alone.
 */
function Choices() {
  // The square and the round box share this flag, so ticking one ticks the other. The setter is
  // passed as it is, so onClick has to be called with the new value. The remaining boxes have no
  // handler and keep the state written in their props.
  const [isChecked, setIsChecked] = useState(true);
  // Followed by the first switch alone. The disabled one is fixed at on but has the same setter,
  // so a press that got through to it could show up in the first. The last has an empty handler
  // and stays off as far as its props go.
  const [isOn, setIsOn] = useState(true);
  // Starts on a half, so the half star is visible before anyone touches the row. The second row of
  // stars is fixed at 4, and the stepper gets a constant 2 without a handler, so nothing outside
  // it learns of a new quantity.
  const [rating, setRating] = useState(3.5);
  return (
    <>
      <Example name="Check boxes">
        <View style={inset}>
          <MyCheckbox isChecked={isChecked} onClick={setIsChecked} rightText="Square, at the left" />
          <MyCheckbox
            type={TypeCheckBox.CIRCLE}
            isChecked={isChecked}
            onClick={setIsChecked}
            leftText="Round, at the end of the row"
          />
          <MyCheckbox isIndeterminate rightText="Some are chosen" />
          <MyRow style={{ gap: Spacing.md }}>
            <MyCheckbox aria-label="Off" />
            <MyCheckbox aria-label="Off, disabled" disabled />
            <MyCheckbox aria-label="On, disabled" disabled isChecked />
            <MyCheckbox aria-label="Round, off" type={TypeCheckBox.CIRCLE} />
            <MyCheckbox aria-label="Round, disabled" type={TypeCheckBox.CIRCLE} disabled isChecked />
          </MyRow>
        </View>
      </Example>
      <Example name="Switches">
        <View style={{ gap: Spacing.sm }}>
          <MySwitchView label="Notifications" isOn={isOn} onToggle={setIsOn} />
          <MySwitchView label="Disabled" isOn disabled onToggle={setIsOn} />
          <MySwitchView label="Off" onToggle={() => {}} />
        </View>
      </Example>
      <Example name="Stars and quantity">
        <View style={inset}>
          <StarRating rating={rating} enableHalfStar onChange={setRating} />
          <StarRating rating={4} starSize={16} isDisable color="#FAD200" />
          <MyRow>
            <QuantityStepper quantityNumber={2} canInput titleWhenEdit="How many?" />
          </MyRow>
        </View>
      </Example>
    </>
  );
}

/**
 * The hearts get their colour here because an icon is handed over as a finished element:
 * primaryContrast on the primary button, the primary accent on the icon button.
 */
export function ButtonSection() {
  const { color } = useTheme();
  // Among the bars, the first pair of buttons sets a type and the second leaves it at the default,
  // so both layouts can be compared. In the row of three, Week is the one marked as primary.
  return (
    <>
      <Example name="Primary">
        <View style={inset}>
          <MyPrimaryButton title="Continue" />
          <MyPrimaryButton title="Disabled" disable />
          <MyPrimaryButton
            title="Smaller"
            heightType={ButtonSize.sm}
            icon={<Heart size={normalize(18)} color={color.primaryContrast} />}
          />
          <MyPrimaryButton title="With an error" errorMessage="Choose a place first" />
        </View>
      </Example>
      <Example name="Secondary">
        <View style={{ gap: Spacing.sm }}>
          <MySecondaryButton title="Not now" />
          <MySecondaryButton title="Disabled" disable />
        </View>
      </Example>
      <Example name="Bars">
        <MyTwoButtonAtBottom btnLeft="Cancel" btnRight="Save" type={TwoButtonAtBottomType.LEFT} />
        <MyTwoButtonAtBottom btnLeft="Decline" btnRight="Accept" />
        <MyBottomButtons buttons={[{ title: 'Day' }, { title: 'Week', isPrimary: true }, { title: 'Month' }]} />
        <MySaveBottomButton />
        <MySecondaryBottomButton title="Sign out" />
      </Example>
      <Example name="Others">
        <View style={inset}>
          <MyAddButton title="Add a place" />
          <MyDownloadFromButton title="Form" />
          <MyRow style={{ gap: Spacing.md, alignItems: 'center' }}>
            <MyPrimaryTextButton title="Show all" onPress={() => {}} />
            <MyIconButton aria-label="Like" icon={<Heart size={normalize(24)} color={color.accents.primary} />} />
          </MyRow>
        </View>
        <MyButtonPrimaryLight>
          <MyTextSm>New album</MyTextSm>
        </MyButtonPrimaryLight>
        <MyDivider isDark />
      </Example>
      <Choices />
    </>
  );
}
