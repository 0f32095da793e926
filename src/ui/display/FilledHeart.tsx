import { Heart } from 'lucide-react-native';
import type { IconComponent } from './Icon';

export const FilledHeart: IconComponent = ({ size, color }) => <Heart size={size} color={color} fill={color} />;
