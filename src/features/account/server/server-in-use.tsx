import { useState } from 'react';
import { ServerConfigModal } from './server-config-modal';
import { ServerStatusBadge } from './server-status-badge';

export function ServerInUse() {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <ServerStatusBadge onPress={() => setIsOpen(true)} />
      <ServerConfigModal visible={isOpen} onClose={() => setIsOpen(false)} />
    </>
  );
}
