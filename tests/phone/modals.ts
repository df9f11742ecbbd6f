import { ModalName } from '@/core/ui/modals/modalNames';
import type { ModalProps } from '@/core/ui/modals/modalRegistry';
import { BUILT_FOR } from './buildBundle';
import type { Name } from './screen';

const nothing = () => {};

type Rows = { [Modal in keyof ModalProps]: { props: ModalProps[Modal]; sees: Name } };

/** Every built modal, as Emma opens it. `sees` is a text or label that only this modal shows. */
export const modals: Rows = {
  // The core and the shell
  [ModalName.ALERT]: { props: { message: 'Leave the picnic?' }, sees: 'Leave the picnic?' },
  [ModalName.MY_ACTION_SHEET]: { props: { datas: [{ id: 1, name: 'Oranges' }] }, sees: 'Oranges' },
  [ModalName.MY_INPUT_MODAL]: { props: { title: 'Name the picnic' }, sees: 'Name the picnic' },
  [ModalName.MY_DOUBLE_INPUT_MODAL]: { props: { firstHint: 'From', secondHint: 'Until' }, sees: 'Until' },
  [ModalName.NUMBER_STEPPER_INPUT_MODAL]: { props: { heading: 'How many?', defaultValue: 12 }, sees: 'How many?' },
  [ModalName.MY_CUSTOM_SUCCESS]: { props: { content: 'All packed' }, sees: 'All packed' },
  [ModalName.PRIMARY_POPUP]: {
    props: { source: { uri: `${BUILT_FOR}/poster.png` }, width: 300, height: 200, buttonTitle: 'Join in' },
    sees: 'Join in',
  },
  [ModalName.TEXT_POPUP]: { props: { hint: 'Write a caption' }, sees: 'Write a caption' },
  [ModalName.WHEEL_PICKER]: { props: { data: [{ title: 'Noon' }, { title: 'Dusk' }] }, sees: 'Dusk' },
  [ModalName.SPLASH_NETWORK_ERROR]: { props: { onPress: nothing }, sees: /^Cannot connect/ },

  // Account
  [ModalName.CHANGE_LANGUAGE_MODAL]: { props: {}, sees: 'Current Local Time' },
  [ModalName.CONFIRM_PASSWORD_MODAL]: { props: { onConfirmed: nothing }, sees: 'Enter password' },
  [ModalName.UPDATE_REFERRAL_CODE_MODAL]: {
    props: { callBackUpdateReferral: nothing },
    sees: 'Enter the code that your friend gave you.',
  },
};
