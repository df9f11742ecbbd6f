/*
 * Shows orders for a date range and a status, both held by the screen and joined into one filter
 * for the list. The date header supplies the range, the chips supply the status, and a change to
 * either makes the paged list start again. No orders are requested until a complete range is
 * known.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { TovikOrderFilter } from '@/core/network/services/shoppingMallRequests';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyDivider } from '@/core/ui/layout/dividers';
import { FailedRequest } from '@/core/ui/lists/FailedRequest';
import { MyList } from '@/core/ui/lists/MyList';
import { FooterLoading, HomeLoading } from '@/core/ui/lists/screenStates';
import { Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatDateDefaultServer } from '@/core/utils/dates';
import { FilterChipList } from '@/features/mapPosts/components/FilterChipList';
import { MyHeaderDateTab } from '../components/MyHeaderDateTab';
import { TovikOrderHistoryItem } from '../components/TovikOrderHistoryItem';
import { TovikOrderHistoryStatus } from '../constants/tovikOrderHistoryStatus';
import { getOrderHistoryFilterData, getOrderHistoryStatusFilter } from '../functions/orderStatus';
import { useTovikOrderHistory } from '../hooks/useTovikOrderHistory';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.TOVIK_ORDER_HISTORY_SCREEN]: NoParams;
  }
}

/**
 * The filter is a new object on every render of the screen. That doesn't reload the list, because
 * the hook compares its JSON text; the order of the keys and statuses should therefore stay
 * stable.
 */
function Orders({ filter }: { filter: TovikOrderFilter }) {
  const { t } = useTranslation();
  const { histories, isLoading, isLoadingMore, hasFailed, loadMore, refresh } = useTovikOrderHistory(filter);
  // Takes the place of the whole list while loading, so the empty view below can't appear before
  // the first answer. Further pages show their progress in the footer instead.
  if (isLoading) return <HomeLoading />;
  // An order without an id is keyed by its position. A failed request and a list without orders
  // need different empty views, since only the first offers a retry.
  return (
    <MyList
      data={histories}
      keyExtractor={({ id }, index) => id ?? String(index)}
      renderItem={({ item }) => <TovikOrderHistoryItem item={item} />}
      ItemSeparatorComponent={MyDivider}
      onEndReached={() => void loadMore()}
      ListFooterComponent={<FooterLoading isLoading={isLoadingMore} />}
      empty={
        hasFailed ? (
          <FailedRequest message={t('error_app_network_error')} onRetry={() => void refresh()} />
        ) : (
          <EmptyScreen />
        )
      }
    />
  );
}

/** What the person has bought in the Tovik shop, by date and status. */
export function TovikOrderHistoryScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { bottom } = useSafeAreaInsets();
  // ALL is sent as the three single statuses, while a chip such as DONE sends just its own.
  const [status, setStatus] = useState<TovikOrderHistoryStatus>(TovikOrderHistoryStatus.ALL);
  // Undefined until the header reports dates; the orders are not mounted before that, so no
  // request goes out without a range.
  const [range, setRange] = useState<{ from_date: string; to_date: string }>();
  return (
    <View style={[globalStyles.fill, { paddingBottom: bottom, backgroundColor: color.background.primary }]}>
      <MyHeaderDateTab
        title={t('title_tovik_order_history')}
        headerColor={color.primary}
        onDateChange={(fromDate, toDate) => {
          const [from_date, to_date] = [formatDateDefaultServer(fromDate), formatDateDefaultServer(toDate)];
          // If either date can't be formatted, the earlier range stays, so the filter never holds
          // half a range.
          if (from_date && to_date) setRange({ from_date, to_date });
        }}
      />
      <FilterChipList
        filterTags={getOrderHistoryFilterData(t)}
        filterTag={status}
        onFilterSelected={setStatus}
        style={styles.chips}
      />
      <MyDivider isDark />
      <View style={globalStyles.fill}>
        {range && <Orders filter={{ bill_statuses: getOrderHistoryStatusFilter(status), ...range }} />}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({ chips: { paddingVertical: Spacing.sm } });
