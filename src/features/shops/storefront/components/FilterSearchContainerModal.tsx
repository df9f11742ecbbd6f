/*
 * Lays out a filter sheet with a header, a body supplied by the owner and a footer with cancel and
 * apply. No filter state is kept here: each press goes to the owner's callback, and the sheet
 * appears or disappears as the owner changes `visible`.
 */
import { useEffect, useEffectEvent } from 'react';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { TwoButtonAtBottomType } from '@/core/ui/buttons/buttonTypes';
import { MyTwoButtonAtBottom } from '@/core/ui/buttons/MyTwoButtonAtBottom';
import { MyModalHeader } from '@/core/ui/headers/MyHeader';
import { MyDivider } from '@/core/ui/layout/dividers';
import { BaseModalComponent } from '@/core/ui/modals/BaseModalComponent';
import { Spacing } from '@/core/ui/sizes';

interface FilterSearchContainerProps {
  visible?: boolean;
  title: string;
  /** The button that takes the filter off. */
  refreshTitle: string;
  onRefresh: () => void;
  onApply: () => void;
  onClose: () => void;
  /**
   * Called after the sheet turns visible. It gets no counterpart call when the sheet is hidden.
   */
  onShow?: () => void;
  componentContent: ReactNode;
  /**
   * Used as the body's height, which `flexShrink` may still reduce. Without it the content sets
   * the height.
   */
  maxHeightContainerView?: number;
  disableApplyButton?: boolean;
  buttonType?: TwoButtonAtBottomType;
}

/** The sheet of a search filter. It closes nothing itself. */
export function FilterSearchContainerModal(props: FilterSearchContainerProps) {
  const { visible, title, onShow, buttonType = TwoButtonAtBottomType.LEFT } = props;
  const { t } = useTranslation();
  // Calls the `onShow` of the latest render, so an owner may pass a new function each time without
  // making the effect below run again.
  const tellShown = useEffectEvent(() => onShow?.());
  // Runs after mounting and after a change of `visible`, so a sheet mounted open reports at once.
  useEffect(() => {
    if (visible) tellShown();
  }, [visible]);
  return (
    <BaseModalComponent
      visible={visible}
      label={title}
      onClose={props.onClose}
      componentContent={
        <>
          <MyModalHeader
            title={title}
            rightCustomComponent={undefined}
            rightLabel={props.refreshTitle}
            rightText={props.refreshTitle}
            onRightPress={props.onRefresh}
          />
          <MyDivider />
          <View style={{ flexShrink: 1, height: props.maxHeightContainerView }}>{props.componentContent}</View>
        </>
      }
      componentFooter={
        <MyTwoButtonAtBottom
          type={buttonType}
          btnLeft={t('btn_popup_filter_search_cancel')}
          btnRight={t('btn_popup_filter_search_apply')}
          disabledRightButton={props.disableApplyButton}
          onPress={isLeft => (isLeft ? props.onClose() : props.onApply())}
          style={{ paddingBottom: Spacing.sm }}
        />
      }
    />
  );
}
