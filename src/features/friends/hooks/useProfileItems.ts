import { useState } from 'react';
import type { Query } from '@/core/storage/database/query';
import { useDatabaseLifecycle } from '@/core/storage/database/useDatabaseLifecycle';
import type { profileSchema } from '@/core/storage/tables/profiles';
import { useWatchedEffect } from '@/core/utils/hooks/useWatchedEffect';
import { observeProfiles, type ProfileItem } from '../data/observeProfiles';

/** Profiles with their people, kept current; undefined until they are read, and without a query. */
export function useProfileItems(query: Query<typeof profileSchema> | undefined): readonly ProfileItem[] | undefined {
  const { refreshKey } = useDatabaseLifecycle();
  const [shown, setShown] = useState<{ key: string; items: readonly ProfileItem[] }>();

  // Every drawing builds its query anew; the key tells whether it asks for something else.
  useWatchedEffect(() => {
    const reading =
      query &&
      observeProfiles(query).subscribe({
        next: items => setShown({ key: query.key, items }),
        error: (error: unknown) => console.debug('CheckSocial: profiles are not followed', error),
      });
    return () => reading?.unsubscribe();
  }, [query?.key, refreshKey]);

  return shown && shown.key === query?.key ? shown.items : undefined;
}
