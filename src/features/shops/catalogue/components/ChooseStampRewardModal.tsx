/*
 * Lets an owner place a reward on a cell of a stamp card, previewing the card with the rewards
 * already placed. A tap on a free cell only changes the preview. The choice reaches the caller
 * through `callback` when it is applied, and cancelling drops it. A cell number of 0 means that
 * none is chosen.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { StampRewardModel } from '@/core/network/answers/stamps';
import { MyTwoButtonAtBottom } from '@/core/ui/buttons/MyTwoButtonAtBottom';
import { MyDivider } from '@/core/ui/layout/dividers';
import { BaseModalComponent } from '@/core/ui/modals/BaseModalComponent';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { Spacing } from '@/core/ui/sizes';
import { MyTextBold } from '@/core/ui/text/textVariants';
import { StampThemeType } from '@/features/shops/business/constants/stamps';
import { MyStamp } from './MyStamp';

interface ChooseStampRewardProps {
  /** The reward that is being placed. */
  data?: StampRewardModel;
  /** The picture of that reward. */
  avatar?: string;
  /** Gets the number of the chosen cell, or 0. */
  callback?: (index: number) => void;
  /** How many cells the card has. */
  totalStamp?: number;
  /** The cell that the reward has now. */
  indexSelected?: number;
  /** The rewards that have their place already. */
  listRewards?: readonly StampRewardModel[];
}

/**
 * Adds this dialog's props to the registry's types under its name, so the registry knows what
 * belongs to it.
 */
declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    [ModalName.CHOOSE_STAMP_REWARD_MODAL]: ChooseStampRewardProps;
  }
}

const close = () => closeModal(ModalName.CHOOSE_STAMP_REWARD_MODAL);

/** The chosen cell, or 0. Opening the dialog for another cell starts over. */
function useChosenCell(visible: boolean, indexSelected = 0) {
  // The props are kept beside the choice to notice when they change.
  const [state, setState] = useState({ visible, indexSelected, chosen: indexSelected });
  // Setting state while rendering makes React render again before anything is shown, so the old
  // choice never appears; an effect would come too late for that. The new props are stored along
  // with it, so the next pass finds them equal and the loop ends.
  if (state.visible !== visible || state.indexSelected !== indexSelected) {
    setState({ visible, indexSelected, chosen: indexSelected });
  }
  // A negative index becomes 0, so -1 also means that no cell is chosen.
  return [Math.max(state.chosen, 0), (chosen: number) => setState({ ...state, chosen })] as const;
}

/** Asks the owner with which stamp of the card customers get a reward. */
export function ChooseStampRewardModal(props: ChooseStampRewardProps & { visible?: boolean }) {
  const { visible = false, data, avatar, indexSelected, listRewards = [] } = props;
  const { t } = useTranslation();
  const [chosen, choose] = useChosenCell(visible, indexSelected);
  // Leaves out the reward that is being moved, which frees its old cell. With rewards on 3, 5 and
  // 10 and 5 selected, 3 and 10 stay; choosing 7 then draws the new picture there. Cells that show
  // a reward ignore taps, so no reward can land on another.
  const others = listRewards.filter(({ tick_index }) => tick_index !== indexSelected);
  const title = t('title_create_stamp_choose_reward_bonus_choose');
  return (
    <BaseModalComponent
      visible={visible}
      onClose={close}
      label={title}
      componentContent={
        <>
          <MyTextBold role="heading" style={styles.title}>
            {title}
          </MyTextBold>
          <MyStamp
            isShowDesc
            stamp={{
              max_tick: props.totalStamp || 10,
              name: data?.reward_name ?? '',
              rewards: chosen ? [...others, { tick_index: chosen, avatar }] : others,
              theme_type: StampThemeType.DEFAULT,
              description: chosen
                ? t('title_create_stamp_index_selected').format(chosen)
                : t('title_choose_reward_stamp_description'),
            }}
            onItemPress={(index, reward) => !reward && choose(index)}
            style={styles.card}
          />
          <MyDivider />
        </>
      }
      componentFooter={
        <MyTwoButtonAtBottom
          showTopLine={false}
          btnLeft={t('btn_create_stamp_choose_reward_cancel')}
          btnRight={t('btn_create_stamp_choose_reward_apply')}
          onPress={isLeft => {
            // Only the right button reports the choice, which is 0 if no cell was picked. Both
            // buttons close the dialog.
            if (!isLeft) props.callback?.(chosen);
            close();
          }}
        />
      }
    />
  );
}

const styles = StyleSheet.create({
  title: { marginHorizontal: Spacing.md, marginTop: Spacing.md },
  card: { margin: Spacing.md },
});
