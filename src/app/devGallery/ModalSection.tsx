import { View } from 'react-native';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import {
  hideLoading,
  openModal,
  showAlertDialog,
  showAlertTimeView,
  showDevelopingAlert,
  showLoading,
  showMyAlert,
  showToast,
} from '@/core/ui/feedback';
import { ModalName } from '@/core/ui/modals/modalNames';
import { DEFAULT_ALL_ID, MyModalType } from '@/core/ui/modals/sheetSelection';
import { Spacing } from '@/core/ui/sizes';

const places = ['Seoul', 'Busan', 'Incheon', 'Daegu', 'Daejeon', 'Gwangju', 'Ulsan', 'Suwon'];
const entries = places.map((name, id) => ({ id, name }));
const withAll = [{ id: DEFAULT_ALL_ID, name: 'All' }, ...entries];

const confirm = {
  title: 'Leave the group?',
  message: 'The messages of <b>Hiking club</b> will no longer reach you.',
  buttons: [{ text: 'Cancel', style: 'cancel' as const }, { text: 'Leave' }],
};

const openings: Record<string, () => void> = {
  Alert: () => showAlertDialog(confirm),
  'Alert with one button': () => showAlertDialog({ message: 'The post has been deleted.' }),
  'Alert with small buttons': () => showAlertDialog({ ...confirm, isLargeButton: false }),
  'Alert that goes by itself': () =>
    showMyAlert({ iconType: 'SUCCESS', title: 'Saved', options: { autoHide: true }, buttons: [] }),
  Warning: () => showMyAlert({ iconType: 'WARNING', title: 'No space is left', message: 'Delete some files first.' }),
  'Feature under development': showDevelopingAlert,
  Menu: () => openModal(ModalName.MY_ACTION_SHEET, { title: 'Post', datas: entries.slice(0, 4) }),
  'One of several': () =>
    openModal(ModalName.MY_ACTION_SHEET, {
      type: MyModalType.RADIO,
      title: 'City',
      datas: entries,
      itemsSelected: [entries[2]],
      buttonName: 'Choose',
    }),
  'Some of several': () =>
    openModal(ModalName.MY_ACTION_SHEET, {
      type: MyModalType.CHECKBOX,
      title: 'Cities',
      datas: withAll,
      buttonName: 'Filter',
    }),
  'Sheet with tabs': () =>
    openModal(ModalName.MY_ACTION_SHEET, {
      type: MyModalType.RADIO,
      title: 'Place',
      dataTabList: [
        { tab: { type: 1, name: 'North' }, list: entries.slice(0, 4) },
        { tab: { type: 2, name: 'South' }, list: entries.slice(4) },
      ],
      buttonName: 'Choose',
    }),
  Text: () =>
    openModal(ModalName.MY_INPUT_MODAL, {
      title: 'Name of the album',
      text: 'Summer',
      isShowCount: true,
      maxCount: 40,
    }),
  Number: () => openModal(ModalName.MY_INPUT_MODAL, { title: 'How many?', isNumber: true, text: '1234' }),
  'Number by steps': () =>
    openModal(ModalName.NUMBER_STEPPER_INPUT_MODAL, {
      heading: 'Guests',
      subHeading: 'Up to three',
      defaultValue: 5,
      maxValue: 3,
    }),
  Wheel: () => openModal(ModalName.WHEEL_PICKER, { data: places.map(title => ({ title })), selectedIndex: 2 }),
  'Success toast': () => showToast({ type: 'success', title: 'Payment received', desc: '12,000 points' }),
  'Error toast': () =>
    showToast({ type: 'error', title: 'The file is too large to be sent. Choose one of at most 100 MB.' }),
  'Timed banner': () => showAlertTimeView('More than 30 pictures are sent as an album'),
  Loading: () => {
    showLoading();
    setTimeout(hideLoading, 1500);
  },
};

export const ModalSection = () => (
  <View style={{ padding: Spacing.md, gap: Spacing.xs }}>
    {Object.entries(openings).map(([name, open]) => (
      <MyPrimaryButton key={name} title={name} onPress={open} />
    ))}
  </View>
);
