import { MAX_PRIVATE_SERVERS, type PrivateServer } from '@/core/server/server-config-store';
import type { LatencyResult } from '@/core/server/server-verification';
import { useTranslation } from '@/i18n/use-translation';
import { Text } from '@/ui/kit/text';
import { PrivateServerInput } from './private-server-input';
import { PrivateServerItem } from './private-server-item';
import { ServerCard, ServerCardCaption } from './server-card';

interface PrivateServerPanelProps {
  isSelected: boolean;
  servers: readonly PrivateServer[];
  selectedServerId?: string;
  statusCache: Readonly<Record<string, LatencyResult>>;
  onSelect: () => void;
  onSelectServer: (id: string) => void;
  onAddServer: (url: string) => Promise<boolean>;
  onRenameServer: (id: string, name: string) => void;
  onEditServerUrl: (id: string, url: string) => void;
  onDeleteServer: (id: string) => void;
}

export function PrivateServerPanel({ servers, ...props }: PrivateServerPanelProps) {
  const { t } = useTranslation();
  return (
    <ServerCard
      icon="server"
      title={t('app.serverConfig.onPremise')}
      description={t('app.serverConfig.onPremiseDesc')}
      isSelected={props.isSelected}
      onSelect={props.onSelect}
    >
      <PrivateServerInput onAdd={props.onAddServer} disabled={servers.length >= MAX_PRIVATE_SERVERS} />
      <Text size="sm" className="text-typography-auxiliary">
        {t('app.serverConfig.addServerHint')}
      </Text>
      {servers.length > 0 && (
        <ServerCardCaption
          text={t('common.format.noted', { text: t('app.serverConfig.myServers'), note: servers.length })}
        />
      )}
      {servers.map((server) => (
        <PrivateServerItem
          key={server.id}
          server={server}
          isSelected={server.id === props.selectedServerId}
          status={props.statusCache[server.id]}
          onSelect={() => props.onSelectServer(server.id)}
          onRename={() => props.onRenameServer(server.id, server.name)}
          onEditUrl={() => props.onEditServerUrl(server.id, server.url)}
          onDelete={() => props.onDeleteServer(server.id)}
        />
      ))}
    </ServerCard>
  );
}
