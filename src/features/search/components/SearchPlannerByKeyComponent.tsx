/*
 * Turns the server's planner answer into one flat list of rows and draws each by its kind.
 * Headings and the link to the full page are rows too, so the preview and the full page share the
 * same row code. The answer comes in as a prop; this component starts no search of its own.
 */
import { Fragment } from 'react';
import { View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { PlannerSearchAnswer } from '@/core/network/answers/planner';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyDivider } from '@/core/ui/layout/dividers';
import { MyList } from '@/core/ui/lists/MyList';
import { MySection } from '@/core/ui/rows/MySection';
import { formatNumber } from '@/core/utils/number';
import { ViewMoreLink } from '@/features/friends/components/ViewMoreLink';
import { SEARCH_TAB } from '@/features/friends/constants/searchTab';
import { narrowPlannerAnswer, plannerRows, type PlannerRow } from '../functions/plannerResults';
import { BirthdayRow, HolidayRow, ItemRow } from './plannerRows';
import type { ResultsProps } from './SearchGroupByNameComponent';

/**
 * A title without a place for the number gets it in brackets: "Title" with a count of 3 becomes
 * "Title (3)".
 */
function Heading({ title, count }: { title: string; count: number }) {
  const { t } = useTranslation();
  // Only the title of the other events has a place for the number.
  const text = t(title).includes('%s') ? t(title).format(formatNumber(count)) : `${t(title)} (${formatNumber(count)})`;
  return (
    <>
      <MyDivider />
      <MySection primaryText={text} />
    </>
  );
}

function Row({ row, textSearch }: { row: PlannerRow; textSearch: string }) {
  switch (row.kind) {
    case 'heading':
      return <Heading title={row.title} count={row.count} />;
    case 'item':
      return <ItemRow item={row.item} textSearch={textSearch} />;
    case 'birthday':
      return <BirthdayRow birthday={row.birthday} textSearch={textSearch} />;
    case 'holiday':
      return <HolidayRow holiday={row.holiday} textSearch={textSearch} />;
    // Carries no data of its own, as the link leads to the same planner page whatever was found.
    case 'more':
      return <ViewMoreLink tabId={SEARCH_TAB.PLANNER} />;
  }
}

/** Tasks, events, birthdays and holidays that the server's search has found. */
export function SearchPlannerByKeyComponent({
  textSearch,
  needShowMore = false,
  eventDate,
}: ResultsProps & { eventDate?: PlannerSearchAnswer }) {
  const { t } = useTranslation();
  // The answer is narrowed to the current text first, so the counts and rows are made from what is
  // left of it.
  const rows = plannerRows(narrowPlannerAnswer(textSearch, needShowMore, eventDate), needShowMore);
  if (rows.length === 0) return null;
  // The page of all kinds already scrolls, so the preview draws its rows directly and leaves the
  // list to the full page.
  if (needShowMore) {
    return (
      <View>
        <MyDivider />
        <MySection primaryText={t('title_combine_search_planner')} />
        {rows.map(row => (
          <Fragment key={row.key}>
            <Row row={row} textSearch={textSearch} />
          </Fragment>
        ))}
      </View>
    );
  }
  // Headings, items, birthdays and holidays have different layouts, so the list is told the kind
  // of each row.
  return (
    <View style={globalStyles.fill}>
      <MyList
        data={rows}
        keyExtractor={({ key }) => key}
        getItemType={({ kind }) => kind}
        extraData={textSearch}
        renderItem={({ item }) => <Row row={item} textSearch={textSearch} />}
      />
    </View>
  );
}
