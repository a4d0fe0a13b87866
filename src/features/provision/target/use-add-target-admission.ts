import { useStableCallback } from '@/ui/widgets/use-stable-callback';
import type { AddDeviceTarget, AddTargetType } from './add-device-target';
import { type AddTargetKind, checkAddTargetDuplicate } from './check-add-target-duplicate';

export type AddTargetAdmissionResult =
  { type: 'continue' } | { type: 'existing' | 'confirm-readd'; kind: AddTargetKind; id: string };

export interface AddTargetAdmissionOptions {
  /** The device that the user has already chosen to add again, by its id on the server. */
  reAddDeviceId?: string;
}

/** These activate themselves with a token, which registering them again gives anew. */
const NEED_TOKEN: readonly AddTargetType[] = ['gateway', 'wifiDevice'];

/**
 * Whether the target may be added: nobody has it yet, it was left half added, or it no longer belongs to the one who
 * had it.
 */
export async function checkAddTargetAdmission(
  target: AddDeviceTarget,
  { reAddDeviceId }: AddTargetAdmissionOptions = {},
): Promise<AddTargetAdmissionResult> {
  const duplicate = await checkAddTargetDuplicate(target);
  if (!duplicate.exists || !duplicate.id) return { type: 'continue' };
  const { kind, id } = duplicate;
  if (kind === 'device' && id === reAddDeviceId) return { type: 'continue' };
  const status = duplicate.kind === 'device' ? duplicate.deviceStatus : duplicate.gatewayStatus;
  if (status === 'inactive' && NEED_TOKEN.includes(target.targetType)) return { type: 'continue' };
  return { type: status === 'revoked' ? 'confirm-readd' : 'existing', kind, id };
}

export const useAddTargetAdmission = (options: AddTargetAdmissionOptions) => ({
  checkAdmission: useStableCallback((target: AddDeviceTarget) => checkAddTargetAdmission(target, options)),
});
