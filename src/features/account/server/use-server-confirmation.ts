import { useEffect, useRef, useState } from 'react';
import { useExtendedLogger } from '@/core/log/use-extended-logger';
import type { ServerConfig } from '@/core/server/server-config-store';
import { useTranslation } from '@/i18n/use-translation';
import { useToast } from '@/ui/feedback/use-toast';
import type { PrivateServerActionResult } from './private-servers';
import { getServerTroubleKey } from './server-trouble';
import type { useServerConfig } from './use-server-config';

export type ServerChoice = Omit<ServerConfig, 'url'>;

export interface ServerChoiceOptions {
  servers: Pick<
    ReturnType<typeof useServerConfig>,
    'config' | 'selectOfficialServer' | 'selectPrivateServer' | 'cancelSelection'
  >;
  visible: boolean;
  onDone: () => void;
}

/** Checks the chosen server and switches to it, as long as the sheet stays open. */
export function useServerConfirmation(
  choice: ServerChoice,
  { servers, visible, onDone }: ServerChoiceOptions,
) {
  const log = useExtendedLogger('ServerConfigModal');
  const { t } = useTranslation();
  const toast = useToast();
  const [isConfirming, setIsConfirming] = useState(false);
  const { selectOfficialServer, selectPrivateServer, cancelSelection } = servers;
  const { type, officialNodeId, privateNodeId } = choice;
  const selectedId = type === 'official' ? officialNodeId : privateNodeId;

  const timesClosed = useRef(0);
  useEffect(() => {
    if (!visible) return;
    // Whoever closes the sheet, or leaves the screen below it, has changed their mind.
    return () => {
      timesClosed.current += 1;
      cancelSelection();
      setIsConfirming(false);
    };
  }, [visible, cancelSelection]);

  const select = async (id: string): Promise<PrivateServerActionResult> =>
    type === 'official' ? { success: await selectOfficialServer(id) } : await selectPrivateServer(id);

  const report = ({ success, verification }: PrivateServerActionResult) => {
    if (!success)
      toast.error(t(verification ? getServerTroubleKey(verification) : 'app.server.switchFailed'));
    else if (verification?.kind === 'legacy') toast.warning(t('app.serverConfig.statusUnknownHint'));
    else toast.success(t('app.server.switchSuccess'));
  };

  const confirm = async () => {
    if (isConfirming || !selectedId) return;
    setIsConfirming(true);
    const confirmedAt = timesClosed.current;
    const result = await select(selectedId).catch((error) => {
      log.error('failed to switch server', error);
      return { success: false };
    });
    if (confirmedAt !== timesClosed.current) return;
    setIsConfirming(false);
    report(result);
    if (result.success) onDone();
  };

  return { canConfirm: !!selectedId, isConfirming, confirm };
}
