import type { OfficialServerNode } from '@/core/server/server-presets';
import type { LatencyResult } from '@/core/server/server-verification';
import { useTranslation } from '@/i18n/use-translation';
import { OfficialServerItem } from './official-server-item';
import { ServerCard, ServerCardCaption } from './server-card';

interface OfficialServerPanelProps {
  isSelected: boolean;
  nodes: readonly OfficialServerNode[];
  selectedNodeId?: string;
  latencyCache: Readonly<Record<string, LatencyResult>>;
  onSelect: () => void;
  onSelectNode: (id: string) => void;
}

export function OfficialServerPanel(props: OfficialServerPanelProps) {
  const { t } = useTranslation();
  return (
    <ServerCard
      icon="cloud"
      title={t('app.serverConfig.official')}
      description={t('app.serverConfig.officialDesc')}
      isSelected={props.isSelected}
      onSelect={props.onSelect}
    >
      <ServerCardCaption text={t('app.serverConfig.availableRegions')} />
      {props.nodes.map((node) => (
        <OfficialServerItem
          key={node.id}
          node={node}
          isSelected={node.id === props.selectedNodeId}
          latency={props.latencyCache[node.id]}
          onSelect={() => props.onSelectNode(node.id)}
        />
      ))}
    </ServerCard>
  );
}
