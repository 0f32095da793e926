import { Heart } from 'lucide-react-native';
import type { IconComponent } from '@/ui/display/Icon';

export const FilledHeart: IconComponent = ({ size, color }) => <Heart size={size} color={color} fill={color} />;
