import { useRef } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { SupportRequest } from '@/core/network/answers/support';
import { asFailure } from '@/core/network/failure';
import { useAppDispatch, useAppSelector } from '@/core/store/store';
import { useAuth } from '@/core/store/useAuth';
import { MyPrimaryBottomButton } from '@/core/ui/buttons/bottomButtons';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { MyPagedList, type MyPagedListHandle } from '@/core/ui/lists/MyPagedList';
import { showError } from '@/core/utils/feedback';
import { DEFAULT_PAGE_NUMBER } from '@/core/utils/globalVariable';
import { useDidMount } from '@/core/utils/hooks/useDidMount';
import { supportRequestList } from '@/features/account/data/settingSelectors';
import { SupportRequestRow } from '../components/SupportRequestRow';
import { openRequestScreen } from '../data/requestMenu';
import { fetchSupportRequestList, getSupportRequestUnreadReply } from '../data/supportRequestActions';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.SUPPORT_REQUEST_LIST]: NoParams;
  }
}

/** The person's questions to the support staff. */
export function SupportRequestListScreen() {
  const { t } = useTranslation();
  const dispatch = useAppDispatch();
  const isSignedIn = useAuth();
  const requests = useAppSelector(supportRequestList());
  const list = useRef<MyPagedListHandle<SupportRequest>>(null);

  const fetchPage = (page: number) =>
    dispatch(
      fetchSupportRequestList({
        page_number: page,
        callback: {
          onStart() {
            list.current?.setIsLoading(true);
            list.current?.setIsLoadingMore(page > DEFAULT_PAGE_NUMBER);
          },
          onSuccess: () => list.current?.resetStateLoading(),
          onFailure(error) {
            list.current?.resetStateLoading();
            const { message } = asFailure(error);
            showError(message);
            if (list.current?.getDataList().length === 0) list.current.setErrorState(message);
          },
        },
      }),
    );

  const load = () => {
    list.current?.resetState();
    if (!isSignedIn) return list.current?.resetStateLoading();
    fetchPage(DEFAULT_PAGE_NUMBER);
    dispatch(getSupportRequestUnreadReply({}));
  };
  useDidMount(load);

  return (
    <TitledScreen title={t('title_support_center_require_to_supported')}>
      <MyPagedList
        ref={list}
        data={requests}
        renderItem={({ item }) => <SupportRequestRow request={item} />}
        onRefresh={load}
        onLoadMore={fetchPage}
      />
      {isSignedIn && <MyPrimaryBottomButton title={t('btn_support_request_create_new')} onPress={openRequestScreen} />}
    </TitledScreen>
  );
}
