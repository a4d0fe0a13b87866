import type { PrivateServer } from '@/core/server/server-config-store';
import { useTranslation } from '@/i18n/use-translation';
import { ConfirmDialog } from '@/ui/dialogs/confirm-dialog';
import { useToast } from '@/ui/feedback/use-toast';
import { FieldDialog } from '../field-dialog';
import { removePrivateServer, updatePrivateServer, updatePrivateServerUrl } from './private-servers';
import { getServerHintKey, getServerRefusalKey } from './server-trouble';
import { useRunWhileOpen } from './use-run-while-open';
import { useServerUrlRule } from './use-server-url-rule';

interface ServerDialogProps {
  /** The dialog is open while a server is set. */
  server?: PrivateServer;
  onClose: () => void;
}

export function RenameServerDialog({ server, onClose }: ServerDialogProps) {
  const { t } = useTranslation();
  const rename = (name: string) => {
    if (server && name.trim()) updatePrivateServer(server.id, name);
    onClose();
  };
  return (
    <FieldDialog
      visible={server !== undefined}
      title={t('app.serverConfig.myServers')}
      label={t('common.fields.name')}
      initialValue={server?.name}
      onSubmit={rename}
      onClose={onClose}
    />
  );
}

export function EditServerUrlDialog({ server, onClose }: ServerDialogProps) {
  const { t } = useTranslation();
  const toast = useToast();
  const { isRunning, run } = useRunWhileOpen(server !== undefined);
  const validate = useServerUrlRule();

  const save = (id: string, url: string) =>
    run(async ({ signal }) => {
      const { success, verification } = await updatePrivateServerUrl(id, url, signal);
      if (signal.aborted) return;
      const hint = getServerHintKey(url, verification);
      if (!success) return toast.error(t(getServerRefusalKey(verification)));
      if (hint) toast.warning(t(hint));
      onClose();
    });
  return (
    <FieldDialog
      visible={server !== undefined}
      title={t('app.serverConfig.editUrl')}
      label={t('app.serverConfig.serverUrl')}
      initialValue={server?.url}
      validate={validate}
      autoCapitalize="none"
      autoCorrect={false}
      inputMode="url"
      clearable
      isSaving={isRunning}
      onSubmit={(url) => server && void save(server.id, url.trim())}
      onClose={onClose}
    />
  );
}

interface DeleteServerDialogProps extends ServerDialogProps {
  onDeleted: (id: string) => void;
}

export function DeleteServerDialog({ server, onDeleted, onClose }: DeleteServerDialogProps) {
  const { t } = useTranslation();
  const remove = () => {
    if (server) {
      removePrivateServer(server.id);
      onDeleted(server.id);
    }
    onClose();
  };
  return (
    <ConfirmDialog
      visible={server !== undefined}
      title={t('app.serverConfig.delete')}
      body={t('app.serverConfig.deleteConfirm')}
      confirmText={t('app.serverConfig.delete')}
      confirmAction="negative"
      onConfirm={remove}
      onClose={onClose}
    />
  );
}
