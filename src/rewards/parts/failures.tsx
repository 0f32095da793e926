import { CloudOff, RefreshCw, UserRound } from 'lucide-react-native';
import type { LoadFailure } from '@/api/useLoad';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Button } from '@/ui/controls/Button';
import { Card } from '@/ui/display/Card';
import { EmptyState } from '@/ui/display/EmptyState';
import { Notice } from '@/ui/display/Notice';
import { Spinner } from '@/ui/display/Spinner';
import { PlaceholderCard } from './cards';

type NothingLoadedProps = {
  load: { isLoading: boolean; failure?: LoadFailure; reload: () => unknown };
  /** For a failure that has no message of its own. */
  fallbackMessage: string;
  /** What she gains here by signing in. */
  accountBenefit: string;
  onSignIn: () => void;
};

/** Stands in for a page that lives on the server: while it loads, without an account, and after a failure. */
export function NothingLoaded({ load, fallbackMessage, accountBenefit, onSignIn }: NothingLoadedProps) {
  const { pick } = useLanguage();
  const { isLoading, failure, reload } = load;
  if (isLoading) return <PlaceholderCard />;
  if (!failure) return <Spinner size="large" className="py-16" />;
  return (
    <Card className="rounded-3xl p-0">
      {failure.needsAccount ? (
        <EmptyState
          icon={UserRound}
          title={pick('Sign in to continue', 'आगे बढ़ने के लिए साइन इन करें')}
          message={accountBenefit}
        >
          <Button label={pick('Sign In or Create Account', 'साइन इन करें या खाता बनाएं')} onPress={onSignIn} />
        </EmptyState>
      ) : (
        <EmptyState
          icon={CloudOff}
          tone="warning"
          title={pick("This couldn't be loaded", 'यह लोड नहीं हो पाया')}
          message={failure.message || fallbackMessage}
        >
          <Button label={pick('Retry', 'पुनः प्रयास करें')} icon={RefreshCw} variant="soft" onPress={() => reload()} />
        </EmptyState>
      )}
    </Card>
  );
}

export function BalanceNotLoaded({ onRetry }: { onRetry: () => unknown }) {
  const { pick } = useLanguage();
  return (
    <Notice
      tone="warning"
      icon={CloudOff}
      message={pick("Your online balance couldn't be loaded.", 'आपका ऑनलाइन बैलेंस लोड नहीं हो पाया।')}
    >
      <Button
        label={pick('Retry', 'पुनः प्रयास करें')}
        icon={RefreshCw}
        variant="link"
        size="sm"
        tone="warning"
        className="-mb-1.5 self-start"
        onPress={() => onRetry()}
      />
    </Notice>
  );
}
