import { useMutation, useQueryClient } from '@tanstack/react-query';
import { useRouter } from 'expo-router';
import type { NormalizedHttpError } from '@/core/http/normalized-http-error';
import { changeCachedRows } from '@/core/queries/change-cached-rows';
import type { GatewayResource } from '@/domain/gateways/gateway-resource';
import { useTranslation } from '@/i18n/use-translation';
import { useToast } from '@/ui/feedback/use-toast';
import { useSingleRun } from '@/ui/widgets/use-single-run';
import { gatewayQueryKeys } from '../data/gateway-query-keys';
import { deleteGateway } from '../data/gateway-requests';

/** Deletes a gateway and leads back to the list, past all of its pages. */
export function useDeleteGateway(gatewayId: string, onDeleted: () => void) {
  const { t } = useTranslation();
  const toast = useToast();
  const router = useRouter();
  const queryClient = useQueryClient();
  const { mutateAsync } = useMutation({ mutationFn: () => deleteGateway(gatewayId) });
  const { isRunning, run } = useSingleRun();

  const work = async () => {
    try {
      await mutateAsync();
    } catch (error) {
      toast.error((error as NormalizedHttpError).message || t('common.messages.failed'));
      return;
    }
    // The reload below may fail, and would leave it in the list.
    changeCachedRows<GatewayResource>(queryClient, { queryKey: gatewayQueryKeys.mainList() }, (gateway) =>
      gateway.gateway_id === gatewayId ? null : gateway,
    );
    await queryClient.invalidateQueries({ queryKey: gatewayQueryKeys.all() });
    toast.success(t('gateway.detail.deleteSuccess'));
    onDeleted();
    router.dismissTo('/gateway');
  };
  return { deleteGateway: () => run(work), isDeleting: isRunning };
}
