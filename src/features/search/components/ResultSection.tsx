import type { ReactElement } from 'react';
import { View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { EmptyScreenType } from '@/core/ui/empty/emptyTypes';
import { ErrorBoundary } from '@/core/ui/errors/ErrorBoundary';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyDivider } from '@/core/ui/layout/dividers';
import { MyList } from '@/core/ui/lists/MyList';
import { MySection } from '@/core/ui/rows/MySection';
import { PREVIEW_COUNT, ViewMoreLink } from '@/features/friends/components/ViewMoreLink';
import type { SearchKind } from '../functions/searchTabs';

interface ResultSectionProps<T> {
  /** A translation key. */
  title: string;
  data: readonly T[];
  renderItem: (item: T) => ReactElement;
  keyExtractor: (item: T) => string;
  /** Shows the first few without a list of its own, with a link to the page `tabId`. */
  needShowMore?: boolean;
  tabId: SearchKind;
  /** From this many results on, the preview has the link. */
  moreFrom?: number;
  onEndReached?: () => void;
  /** Rows also depend on it. */
  extraData?: unknown;
}

const renderNothing = () => null;

/** One kind of result: a page of its own, or its first few rows on the page of all kinds. */
export function ResultSection<T>(props: ResultSectionProps<T>) {
  const { title, data, renderItem, keyExtractor, needShowMore, tabId, moreFrom = PREVIEW_COUNT + 1 } = props;
  const { t } = useTranslation();
  const heading = (
    <>
      <MyDivider />
      <MySection primaryText={t(title)} />
    </>
  );

  if (needShowMore) {
    if (data.length === 0) return null;
    return (
      <View>
        {heading}
        {data.slice(0, PREVIEW_COUNT).map(item => (
          <ErrorBoundary key={keyExtractor(item)} where="search result" resetKey={item} fallback={renderNothing}>
            {renderItem(item)}
          </ErrorBoundary>
        ))}
        {data.length >= moreFrom && <ViewMoreLink tabId={tabId} />}
      </View>
    );
  }
  if (data.length === 0) return <EmptyScreen type={EmptyScreenType.DEFAULT} />;
  return (
    <View style={globalStyles.fill}>
      <MyList
        data={data}
        ListHeaderComponent={heading}
        keyExtractor={keyExtractor}
        renderItem={({ item }) => renderItem(item)}
        onEndReached={props.onEndReached}
        extraData={props.extraData}
      />
    </View>
  );
}
