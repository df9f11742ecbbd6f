/*
 * Shows three parts of the posts feature: a strip of attachments, the summary of likers, and the
 * form of an event category. The attachments live in local state, so removing one has a visible
 * effect, while the other parts get constant data.
 */
import { NavigationRouteContext } from '@react-navigation/core';
import { useState } from 'react';
import { View } from 'react-native';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { normalize, Spacing } from '@/core/ui/sizes';
import { HorizontalUploadFileComponent } from '@/features/posts/components/HorizontalUploadFileComponent';
import { UsersLikedComponent } from '@/features/posts/components/UsersLikedComponent';
import { CreatEventCategoryScreen } from '@/features/posts/screens/CreatEventCategoryScreen';
import { Example, tell } from './Example';

/**
 * Covers a file without a size, one of 1,234,000 and one of 0, so a missing size can be told from
 * zero.
 */
const attachments = [
  { name: 'garden.png', url: 'thumbnail_garden.png' },
  { name: 'Minutes of the annual meeting.pdf', size: 1_234_000 },
  { name: 'empty.txt', size: 0 },
];
/**
 * With four users listed, the totals 4, 5 and 150 leave 0, 1 and 146 likers beyond the list.
 */
const likers = ['emma', 'daniel', 'sofia', 'omar'].map(id => ({ id, avatar: `${id}.svg` }));
/**
 * Provides the route that a navigator would otherwise put in the context.
 */
const categoryRoute = { key: 'category', name: ScreenConstant.CREATE_EVENT_CATEGORY_SCREEN };

export function PostSection() {
  // Removal compares by identity, so the strip must hand back the same object it was given.
  // Selecting documents opens no chooser here; it restores the initial three.
  const [files, setFiles] = useState(attachments);
  return (
    <>
      <Example name="Attachments">
        <HorizontalUploadFileComponent
          files={files}
          viewFileAttach={({ name }) => tell(name)}
          handleDocumentSelection={() => setFiles(attachments)}
          removeItemFile={removed => setFiles(files.filter(file => file !== removed))}
        />
      </Example>
      <Example name="Likers">
        <View style={{ flexDirection: 'row', gap: Spacing.xl, marginHorizontal: Spacing.md }}>
          {[4, 5, 150].map(total => (
            <UsersLikedComponent key={total} userList={likers} totalUser={total} onPressed={() => tell(total)} />
          ))}
        </View>
      </Example>
      <Example name="The form of a category, which no screen opens">
        <View style={{ height: normalize(460) }}>
          <NavigationRouteContext value={categoryRoute}>
            <CreatEventCategoryScreen />
          </NavigationRouteContext>
        </View>
      </Example>
    </>
  );
}
