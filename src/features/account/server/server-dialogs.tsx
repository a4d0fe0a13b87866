import { useState } from 'react';
import type { PrivateServer } from '@/core/server/server-config-store';
import { useTranslation } from '@/i18n/use-translation';
import { ConfirmDialog } from '@/ui/dialogs/confirm-dialog';
import { useToast } from '@/ui/feedback/use-toast';
import { FieldDialog } from '../field-dialog';
import { removePrivateServer, updatePrivateServer, updatePrivateServerUrl } from './private-servers';
import { getServerRefusalKey } from './server-trouble';
import { useServerUrlRule } from './use-server-url-rule';

interface ServerDialogProps {
  /** The server it is about; without one the dialog is closed. */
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
  /** The check that runs before the address is saved. */
  const [saving, setSaving] = useState<AbortController>();
  const validate = useServerUrlRule();

  const close = () => {
    saving?.abort();
    setSaving(undefined);
    onClose();
  };
  const save = async (url: string) => {
    if (!server || saving) return;
    const check = new AbortController();
    setSaving(check);
    const { success, verification } = await updatePrivateServerUrl(server.id, url.trim(), check.signal);
    if (check.signal.aborted) return;
    setSaving(undefined);
    if (!success) return toast.error(t(getServerRefusalKey(verification)));
    if (verification?.kind === 'legacy') toast.warning(t('app.serverConfig.statusUnknownHint'));
    onClose();
  };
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
      isSaving={saving !== undefined}
      onSubmit={(url) => void save(url)}
      onClose={close}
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
