/*
 * Feeds ten thousand rows of uneven height to the paged list and counts how often each row
 * renders. A press on the button replaces one person and keeps the other objects, so the counts
 * tell whether the remaining rows were left alone. A refresh puts the original array back.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { MyPrimaryTextButton } from '@/core/ui/buttons/smallButtons';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { MyPagedList } from '@/core/ui/lists/MyPagedList';
import { Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm, MyTextXsGray } from '@/core/ui/text/textVariants';

interface Person {
  id: number;
  name: string;
}

/**
 * Ids start at 0 and names at 1, so the person with id 2 is called `Person 3`.
 */
const people: Person[] = Array.from({ length: 10_000 }, (_, id) => ({ id, name: `Person ${id + 1}` }));

/** Each row's render count, read by the journeys and benchmarks. */
const draws: Record<number, number> = {};
// Publishes the object itself, not a copy, so a reader outside sees the counts as they grow. It
// must be changed in place: a new object would leave the global one behind.
Object.assign(globalThis, { galleryDraws: draws });

function PersonRow({ person }: { person: Person }) {
  // Without a dependency list, the effect runs after each committed render of the row, the first
  // included. A render that React skips adds nothing.
  useEffect(() => {
    draws[person.id] = (draws[person.id] ?? 0) + 1;
  });
  return (
    <View
      testID="person"
      style={{
        flexDirection: 'row',
        alignItems: 'center',
        gap: Spacing.sm,
        paddingHorizontal: Spacing.md,
        paddingVertical: Spacing.xs,
      }}
    >
      <MyAvatar />
      <View>
        <MyTextMediumSm>{person.name}</MyTextMediumSm>
        <MyTextXsGray>{person.id % 3 === 0 ? 'Two lines\nin this one' : 'Last seen today'}</MyTextXsGray>
      </View>
    </View>
  );
}

/** Ten thousand rows, of which one can be changed. */
export function ListSection() {
  const [rows, setRows] = useState(people);
  // Makes a new array but a new object only for id 2. Each further press adds another exclamation
  // mark, until a refresh restores `people`.
  const renameThird = () =>
    setRows(rows.map(person => (person.id === 2 ? { ...person, name: `${person.name}!` } : person)));
  return (
    <View style={{ flex: 1 }}>
      <MyPrimaryTextButton title="Rename person 3" onPress={renameThird} style={{ padding: Spacing.md }} />
      <MyPagedList
        data={rows}
        onRefresh={() => setRows(people)}
        renderItem={({ item }) => <PersonRow person={item} />}
      />
    </View>
  );
}
