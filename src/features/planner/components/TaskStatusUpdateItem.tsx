/*
 * Draws one status as a row with its name, short title, colour square and, when open, a palette.
 * The same row serves two modes: editing, where every change is reported to the parent by index,
 * and selecting, where the fields are locked, a checkbox appears and a picked colour is saved
 * straight away. The parent owns the list, the ticks and which palette is open. The row itself
 * remembers only the colour last picked. Fixed statuses can't be renamed, deleted or recoloured
 * here in either mode.
 */
import CircleMinus from 'lucide-react-native/icons/circle-minus';
import Plus from 'lucide-react-native/icons/plus';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { PlannerStatus } from '@/core/network/answers/planner';
import { VereriziEventStatusType } from '@/core/storage/tables/tasks';
import { MyErrorMessageComponent } from '@/core/ui/buttons/MyErrorMessageComponent';
import { MyIconButton, MyPrimaryTextButton } from '@/core/ui/buttons/smallButtons';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { MyCheckbox, TypeCheckBox } from '@/core/ui/controls/MyCheckbox';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { normalize, Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { STATUS_COLORS } from '../constants/statusColors';
import { isFixedStatus, isNamed, MOST_STATUSES } from '../functions/statusList';
import { useUpdateEventStatus } from '../hooks/useStatusRequests';
import { VereriziColorListItem } from './VereriziColorListItem';

interface TaskStatusUpdateItemProps {
  item: PlannerStatus;
  /**
   * Handed back with each change, so the parent knows which entry to replace. It has to match the
   * item's place in the parent's list.
   */
  index: number;
  /** The whole list that is being edited. */
  eventStatusList: readonly PlannerStatus[];
  /**
   * The parent decides this after a tap on the square. For a fixed status it only outlines the
   * square, and no palette opens.
   */
  isShowColorPicker?: boolean;
  onSelectColorStatus?: (item: PlannerStatus) => void;
  handleChangeText?: (text: string, index: number, field: 'name' | 'character') => void;
  handleChangeColor?: (color: string, index: number) => void;
  onOpenAddNewStatus?: () => void;
  onDeleteStatus?: (item: PlannerStatus) => void;
  /** Ignored. */
  onOpenTaskStatus?: () => void;
  /** The selection mode: the row can be ticked but not edited, and a new colour is saved at once. */
  isShowCheckBox?: boolean;
  isChecked?: boolean;
  onSelectStatus?: (item: PlannerStatus) => void;
}

/** The widths of the columns beside the name, which the headings share. */
export const STATUS_COLUMNS = { delete: normalize(24), short: normalize(60), color: normalize(44) };

/**
 * `room` is the number of statuses that can still be added, and it is put into the button's title.
 */
function AddButton({ room, onPress }: { room: number; onPress?: () => void }) {
  const { color } = useTheme();
  const { t } = useTranslation();
  return (
    <MyPrimaryTextButton
      title={t('btn_vererizi_status_add').format(room)}
      icon={<Plus size={normalize(20)} color={color.secondary} />}
      onPress={() => onPress?.()}
      style={styles.add}
    />
  );
}

/** One row of the status editor. */
export function TaskStatusUpdateItem(props: TaskStatusUpdateItemProps) {
  // Selecting is the default, so an editor has to pass `isShowCheckBox={false}`.
  const { item, index, isShowColorPicker, isShowCheckBox: isSelecting = true } = props;
  const { color } = useTheme();
  const { t } = useTranslation();
  const { updateEventStatus } = useUpdateEventStatus(false);
  // A picked colour shows at once, and gives way when the item itself gets another.
  const [picked, setPicked] = useState<{ insteadOf: PlannerStatus; color: string }>();
  // Compares objects, not ids. After a pick in the editor, the parent replaces the item with one
  // that holds the new colour, so the comparison fails and `item.color` takes over with the same
  // value. In selection mode the pick stays on show until the parent passes another object for
  // this status.
  const ownColor = picked?.insteadOf === item ? picked.color : item.color;
  const isFixed = isFixedStatus(item);
  const error = isNamed(item) ? undefined : t('invalid_create_task_status_title_empty');
  // With the list two short of `MOST_STATUSES` this is 2. At 0 or below the add button is hidden.
  const room = MOST_STATUSES - props.eventStatusList.length;

  // The colour is shown first and then reported, without waiting for a request. Only selection
  // mode saves it here. When editing, it is part of the parent's list and is saved with that.
  function pickColor(chosen: string) {
    setPicked({ insteadOf: item, color: chosen });
    props.handleChangeColor?.(chosen, index);
    if (isSelecting) void updateEventStatus({ ...item, color: chosen });
  }

  // The props that the name and the short title share. Both are locked in selection mode, but only
  // a fixed status gets the other background.
  const fieldOf = (field: 'name' | 'character') => ({
    value: item[field],
    // `field` goes along with the text, so one handler in the parent can serve both inputs.
    onTextChanged: (text: string) => props.handleChangeText?.(text, index, field),
    isDisable: isFixed || isSelecting,
    isShowClearAll: false,
    inputContainerStyle: [styles.input, { backgroundColor: color.interface[isFixed ? 20 : 0] }],
  });

  // The add button stands above the DONE row, which suits `StatusListEditor`, where a new status
  // is given the last one's position. When editing, the delete column keeps its width even for a
  // fixed status without a button, so the names stay in line. An empty colour falls back to the
  // theme's secondary on the square, and a colour that isn't among the presets leaves the palette
  // with nothing selected.
  return (
    <View style={styles.frame}>
      {!isSelecting && item.type === VereriziEventStatusType.DONE && room > 0 && (
        <AddButton room={room} onPress={props.onOpenAddNewStatus} />
      )}
      <View style={styles.row}>
        {!isSelecting && (
          <View style={{ width: STATUS_COLUMNS.delete }}>
            {!isFixed && (
              <MyIconButton
                aria-label={`${t('btn_app_delete')} ${item.name ?? ''}`}
                icon={<CircleMinus size={STATUS_COLUMNS.delete} color={color.accents.primary} />}
                onPress={() => props.onDeleteStatus?.(item)}
              />
            )}
          </View>
        )}
        <TextInputView
          {...fieldOf('name')}
          error={error}
          aria-label={t('title_create_task_status_title')}
          placeholder={t('hint_create_task_status_title')}
          style={[styles.field, { flex: 1 }]}
        />
        <TextInputView
          {...fieldOf('character')}
          aria-label={t('title_create_task_status_sort')}
          placeholder={t('hint_create_task_status_sort')}
          maxLength={2}
          style={[styles.field, { width: STATUS_COLUMNS.short }]}
          textInputContainerStyle={{ paddingHorizontal: Spacing.xxs }}
          textInputStyle={{ textAlign: 'center' }}
        />
        <MyTouchableOpacity
          aria-label={`${t('title_edit_task_status_color')} ${item.name ?? ''}`}
          aria-expanded={!!isShowColorPicker && !isFixed}
          onPress={() => props.onSelectColorStatus?.(item)}
          style={[
            styles.square,
            { backgroundColor: ownColor || color.secondary },
            isShowColorPicker && { borderWidth: 1, borderColor: color.text[80] },
          ]}
        />
        {isSelecting && (
          <MyCheckbox
            type={TypeCheckBox.CIRCLE}
            aria-label={item.name ?? undefined}
            isChecked={props.isChecked}
            onClick={() => props.onSelectStatus?.(item)}
          />
        )}
      </View>
      {error && <MyErrorMessageComponent errorMessage={error} errorStyle={styles.error} />}
      {isShowColorPicker && !isFixed && (
        <View role="radiogroup" aria-label={t('title_edit_task_status_color')} style={styles.palette}>
          {STATUS_COLORS.map(preset => (
            <VereriziColorListItem
              key={preset}
              colorItem={preset}
              isSelected={preset === ownColor}
              updateColor={pickColor}
            />
          ))}
        </View>
      )}
    </View>
  );
}

/**
 * The width of the delete column and the gap after it. The add button, the error and the palette
 * are moved in by this much, to start where the name field does while editing.
 */
const INDENT = STATUS_COLUMNS.delete + Spacing.xs;

const styles = StyleSheet.create({
  frame: { paddingHorizontal: Spacing.md, paddingVertical: Spacing.xls },
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
  add: { alignSelf: 'flex-start', marginLeft: INDENT, marginBottom: Spacing.md, marginTop: Spacing.xxs },
  field: { marginHorizontal: 0, marginTop: 0 },
  input: { borderRadius: normalize(7) },
  square: { width: STATUS_COLUMNS.color, height: STATUS_COLUMNS.color, borderRadius: normalize(7) },
  error: { marginHorizontal: 0, marginLeft: INDENT },
  palette: { flexDirection: 'row', justifyContent: 'space-between', marginLeft: INDENT, marginTop: Spacing.xs },
});
