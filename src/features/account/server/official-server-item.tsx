import type { OfficialServerNode } from '@/core/server/server-presets';
import type { LatencyResult } from '@/core/server/server-verification';
import { useTranslation } from '@/i18n/use-translation';
import { AntDesignIcon } from '@/ui/icons/ant-design-icon';
import { ServerRow, StatusBadge } from './server-row';
import { getStatusLevelFromLatency } from './server-status';

interface OfficialServerItemProps {
  node: OfficialServerNode;
  isSelected: boolean;
  latency?: LatencyResult;
  onSelect: () => void;
}

export function OfficialServerItem({ node, isSelected, latency, onSelect }: OfficialServerItemProps) {
  const { t } = useTranslation();
  const level = getStatusLevelFromLatency(latency?.status, latency?.ms);
  const icon =
    level === 'error' ? (
      <AntDesignIcon name="warning" action="error" />
    ) : (
      <AntDesignIcon name="safety" action={isSelected ? 'primary' : 'auxiliary'} />
    );
  return (
    <ServerRow
      icon={icon}
      title={t(node.labelKey)}
      subtitle={node.id}
      badge={latency && <LatencyBadge latency={latency} />}
      isSelected={isSelected}
      onSelect={onSelect}
    />
  );
}

function LatencyBadge({ latency: { status, ms } }: { latency: LatencyResult }) {
  const { t } = useTranslation();
  const level = getStatusLevelFromLatency(status, ms);
  if (status === 'unknown') return <StatusBadge level={level} text={t('app.serverConfig.statusUnknown')} />;
  return <StatusBadge hasIcon level={level} text={level === 'error' ? 'timeout' : `${ms}ms`} />;
}
