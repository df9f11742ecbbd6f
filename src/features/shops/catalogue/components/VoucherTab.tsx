/*
 * Lists a business's vouchers in three tabs, which are one component given three statuses. The
 * status picks a selector, a set of menu entries and a way to tell errors. Pages are requested on
 * mount, on refresh and on scrolling further; the rows themselves are read from the store, while
 * the request's callbacks drive the loading and error state of the list through its ref. Tapping a
 * row or a menu entry leads to the editor, the detail modal, sharing or deletion.
 */
import { useRef } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { VoucherModel } from '@/core/network/answers/vouchers';
import { asFailure } from '@/core/network/failure';
import { useAppDispatch, useAppSelector } from '@/core/store/store';
import { DividerType } from '@/core/ui/buttons/buttonTypes';
import { EmptyScreenType } from '@/core/ui/empty/emptyTypes';
import { MyDivider } from '@/core/ui/layout/dividers';
import { MyPagedList, type MyPagedListHandle } from '@/core/ui/lists/MyPagedList';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openActionSheet, openModal } from '@/core/ui/modals/modalRegistry';
import { showError, showToast, ToastType } from '@/core/utils/feedback';
import { DEFAULT_PAGE_NUMBER } from '@/core/utils/globalVariable';
import { useDidMount } from '@/core/utils/hooks/useDidMount';
import { StatusVoucher, UpdateVoucherType } from '@/features/shops/business/constants/vouchers';
import { fetchListVoucher } from '@/features/shops/business/data/businessActions';
import {
  businessVoucherPending,
  businessVouchersActive,
  businessVouchersExpired,
} from '@/features/shops/business/data/selectors';
import { hasShopScreens, openShopScreen } from '@/features/shops/business/data/shopScreens';
import { useAdmin } from '@/features/shops/business/hooks/useAdmin';
import { onShareVoucher } from '../data/shareVoucher';
import { getDeleteVoucherMenuList, getUpdateVoucherMenuList } from '../functions/ownerMenus';
import { useDeleteVoucher } from '../hooks/useDeleteVoucher';
import { VoucherItem } from './VoucherItem';

/**
 * Passes the message on to a toast as it is. The expired tab uses showError in its place.
 */
const showEveryError = (title: string) => showToast({ type: ToastType.error, title });

/** Where each list is stored, what can be done with its vouchers, and how a failed request is told. */
const tabs = {
  [StatusVoucher.pending]: [businessVoucherPending, getUpdateVoucherMenuList, showEveryError],
  [StatusVoucher.active]: [businessVouchersActive, getUpdateVoucherMenuList, showEveryError],
  [StatusVoucher.expired]: [businessVouchersExpired, getDeleteVoucherMenuList, showError],
} as const;

interface TabProps {
  businessId: string;
}

const Separator = () => <MyDivider type={DividerType.md} />;

/**
 * The status is fixed for each exported screen, so the selector and the menu stay the same for as
 * long as a tab is mounted.
 */
function VoucherTab({ businessId, status }: TabProps & { status: StatusVoucher }) {
  const { t } = useTranslation();
  const dispatch = useAppDispatch();
  const { adminDeleteVoucher } = useDeleteVoucher();
  const [storedList, getEntries, tellError] = tabs[status];
  const vouchers = useAppSelector(storedList(businessId));
  const isAdmin = useAdmin(businessId);
  // Being an admin isn't enough for editing: the shop screens must be there too, since the editor
  // is one of them.
  const canEdit = isAdmin && hasShopScreens();
  // Loading state lives inside the list and is set through this handle. The optional calls on it
  // let an answer that comes after unmounting pass without effect.
  const list = useRef<MyPagedListHandle<VoucherModel>>(null);

  const fetchPage = (page: number) =>
    dispatch(
      fetchListVoucher({
        business_id: businessId,
        status,
        page_number: page,
        callback: {
          onStart() {
            list.current?.setIsLoading(true);
            // The first page shows the list's main loading state alone. Any later page also turns
            // on the one for loading more.
            list.current?.setIsLoadingMore(page > DEFAULT_PAGE_NUMBER);
          },
          onSuccess: () => list.current?.resetStateLoading(),
          // The loading state is cleared before the error state is set, so that the reset can't
          // undo it. `vouchers` is the value from the render that started the request: a failed
          // refresh of a stored list leaves the rows in place and just tells the message.
          onFailure(error) {
            const { message } = asFailure(error);
            list.current?.resetStateLoading();
            // An empty list would say that there are no vouchers.
            if (!vouchers && page === DEFAULT_PAGE_NUMBER) list.current?.setErrorState(message);
            tellError(message);
          },
        },
      }),
    );
  // Serves both the first load and a refresh. The list's state is reset before the request starts,
  // because onStart then sets the loading flags anew.
  const load = () => {
    list.current?.resetState();
    fetchPage(DEFAULT_PAGE_NUMBER);
  };
  useDidMount(load);

  // Someone who can edit gets the editor, which is given the voucher's id; others get the detail
  // modal, which is given the whole voucher.
  const open = (voucher: VoucherModel) =>
    canEdit
      ? openShopScreen('VOUCHER_CREATE', { voucherId: voucher.id, businessId })
      : openModal(ModalName.ADMIN_VOUCHER_DETAIL, { item: voucher, businessId });

  // The edit entry is dropped for those who can't edit, because open would take them to the detail
  // modal. Other entries stay as the tab's menu gives them.
  const openOptions = (voucher: VoucherModel) =>
    openActionSheet({
      title: t('title_voucher_manager_option'),
      buttonName: t('btn_voucher_manager_close'),
      datas: getEntries().filter(({ id }) => id !== UpdateVoucherType.EDIT || canEdit),
      // The sheet may report no entry, which does nothing. Whatever is neither edit nor share ends
      // in deletion, so a new menu entry needs a branch of its own before the last one.
      onPress(entry) {
        if (!entry) return;
        if (entry.id === UpdateVoucherType.EDIT) open(voucher);
        else if (entry.id === UpdateVoucherType.SHARE) void onShareVoucher(voucher.id);
        else adminDeleteVoucher({ voucher_id: voucher.id, status, businessId });
      },
    });

  return (
    <>
      <Separator />
      <MyPagedList
        ref={list}
        data={vouchers}
        emptyType={EmptyScreenType.VOUCHER}
        ItemSeparatorComponent={Separator}
        renderItem={({ item }) => (
          <VoucherItem
            item={item}
            isShowMenu
            isAdmin={isAdmin}
            onItemPress={() => open(item)}
            onItemMenuClick={() => openOptions(item)}
          />
        )}
        onRefresh={load}
        onLoadMore={fetchPage}
      />
    </>
  );
}

/**
 * The three screens differ in nothing but the status they pass.
 */
export const VoucherUpComingScreen = (props: TabProps) => <VoucherTab {...props} status={StatusVoucher.pending} />;
export const VoucherInComingScreen = (props: TabProps) => <VoucherTab {...props} status={StatusVoucher.active} />;
export const VoucherFinishedScreen = (props: TabProps) => <VoucherTab {...props} status={StatusVoucher.expired} />;
