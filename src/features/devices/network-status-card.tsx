import type { ReactNode } from 'react';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';

interface NetworkStatusCardProps {
  icon: ReactNode;
  name: string;
  status: string;
  statusClassName: string;
}

export const NetworkStatusCard = ({ icon, name, status, statusClassName }: NetworkStatusCardProps) => (
  <Box className="items-center gap-2 rounded-2xl border border-outline-100 bg-background-500 px-[15px] py-6">
    {icon}
    <Text size="xl" numberOfLines={2} className="text-center font-semibold">
      {name}
    </Text>
    <Text className={statusClassName}>{status}</Text>
  </Box>
);
