import { useState } from 'react';
import { ScrollView } from 'react-native';
import type { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { FilterItem, type FilterItemProps } from './FilterItem';
import { FilterSearchContainerModal } from './FilterSearchContainerModal';

interface ListFilterProps<Value> {
  name: ModalName;
  title: string;
  refreshTitle: string;
  visible?: boolean;
  /** What is chosen so far. */
  data?: readonly Value[];
  rows: readonly (FilterItemProps & { value: Value })[];
  isSame?: (one: Value, other: Value) => boolean;
  onApply: (chosen: Value[]) => void;
  onReset: () => void;
}

/** A search filter of which several entries can be chosen. They are reported in the order in which they were ticked. */
export function ListFilterModal<Value>(props: ListFilterProps<Value>) {
  const { name, visible, data = [], rows, isSame = Object.is } = props;
  const [state, setState] = useState({ visible, chosen: data });
  // Opened again, it starts from what its owner has, not from a choice that was cancelled.
  if (state.visible !== visible) setState({ visible, chosen: data });
  const { chosen } = state;
  const others = (value: Value) => chosen.filter(entry => !isSame(entry, value));
  const close = () => closeModal(name);
  return (
    <FilterSearchContainerModal
      visible={visible}
      title={props.title}
      refreshTitle={props.refreshTitle}
      disableApplyButton={chosen.length === 0}
      onClose={close}
      onApply={() => {
        close();
        props.onApply([...chosen]);
      }}
      onRefresh={() => {
        setState({ visible, chosen: [] });
        props.onReset();
        close();
      }}
      componentContent={
        <ScrollView>
          {rows.map(({ value, ...row }) => (
            <FilterItem
              key={JSON.stringify(value)}
              {...row}
              isSelected={others(value).length < chosen.length}
              setSelected={isSelected =>
                setState({ visible, chosen: isSelected ? [...others(value), value] : others(value) })
              }
            />
          ))}
        </ScrollView>
      }
    />
  );
}
