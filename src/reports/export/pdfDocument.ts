import type { CycleReport, HealthMetrics, PDFExportOptions, PeriodHistoryEntry, SymptomStat } from '../types';
import { ANONYMOUS_USER } from '../wording';
import { html, type Markup } from './markup';
import { PDF_STYLE } from './pdfStyle';
import { reportDate } from './reportDate';

type PickText = <T>(en: T, hi: T) => T;

const LISTED_SYMPTOMS = 8;

const bullets = (points: string[]) =>
  points.length > 0 && html`<ul>${points.map((point) => html`<li>${point}</li>`)}</ul>`;

/** A card of names with their figures; nothing when there are none. */
function figureList(heading: string, lines: [name: string, figure: string][]) {
  const rows = lines.map(([name, figure]) => html`<div class="line"><span>${name}</span> <b>${figure}</b></div>`);
  return rows.length > 0 && html`<section><h2>${heading}</h2>${rows}</section>`;
}

function header(report: CycleReport, pick: PickText): Markup {
  const { user, reportingPeriod } = report;
  const rows = [
    [pick('Patient/User', 'नाम'), user.nickname || user.name || pick(ANONYMOUS_USER.en, ANONYMOUS_USER.hi)],
    [pick('Period', 'अवधि'), pick(reportingPeriod.label, reportingPeriod.labelHi)],
    [pick('Generated', 'तारीख'), reportDate(report)],
  ];
  return html`<header>
    <h1>Miravel Care</h1>
    <table>${rows.map(([label, value]) => html`<tr><th>${label}:</th><td>${value}</td></tr>`)}</table>
  </header>`;
}

function keyFigures({ cycleMetrics, dataQuality }: CycleReport, pick: PickText): Markup {
  const inDays = (value: string | number) => html`${value} <small>${pick('days', 'दिन')}</small>`;
  const box = (value: Markup | string, caption: string) =>
    html`<div class="figure"><div class="value">${value}</div><div class="caption">${caption}</div></div>`;
  return html`<div class="figures">
    ${box(inDays(cycleMetrics.averageCycleLength), pick('Avg Cycle Length', 'औसत चक्र लंबाई'))}
    ${box(inDays(cycleMetrics.averagePeriodDuration), pick('Avg Period Length', 'औसत पीरियड अवधि'))}
    ${box(inDays(`±${cycleMetrics.cycleVariabilityStdDev}`), pick('Variability', 'चक्र भिन्नता (Std Dev)'))}
    ${box(pick(dataQuality.badge, dataQuality.badgeHi), pick('Data Quality', 'डेटा गुणवत्ता'))}
  </div>`;
}

function clinicalOverview({ doctorSummary: summary }: CycleReport, pick: PickText): Markup {
  const flags = bullets(pick(summary.redFlagsNoted, summary.redFlagsNotedHi));
  return html`<section class="clinical">
    <h2>${pick('Clinical Provider Overview', 'चिकित्सक परामर्श सारांश (Clinical Overview)')}</h2>
    <p>${pick(summary.chiefObservation, summary.chiefObservationHi)}</p>
    ${bullets(pick(summary.clinicalPoints, summary.clinicalPointsHi))}
    ${flags && html`<div class="flags"><b>${pick('Clinical Notes to Review:', 'चिकित्सकीय ध्यान संकेत:')}</b>${flags}</div>`}
  </section>`;
}

/** A body of its own for each period, so that no page break parts it from its note. */
function periodRows(entry: PeriodHistoryEntry, withNotes: boolean, pick: PickText): Markup {
  const note = withNotes && entry.notes;
  return html`<tbody>
    <tr>
      <td>${entry.startDate}</td>
      <td>${entry.endDate}</td>
      <td>${entry.durationDays} ${pick('days', 'दिन')}</td>
      <td>${entry.cycleGapDays === null ? '-' : `${entry.cycleGapDays} ${pick('d', 'दिन')}`}</td>
      <td><span class="pill">${String(entry.flow).toUpperCase()}</span></td>
    </tr>
    ${note && html`<tr><td class="note" colspan="5"><b>${pick('Note', 'नोट')}:</b> ${note}</td></tr>`}
  </tbody>`;
}

function periodRecords(history: PeriodHistoryEntry[], withNotes: boolean, pick: PickText) {
  if (history.length === 0) return false;
  const columns = pick(
    ['Start Date', 'End Date', 'Duration', 'Cycle Gap', 'Flow'],
    ['प्रारंभ तिथि', 'समाप्ति तिथि', 'अवधि', 'चक्र अंतराल', 'प्रवाह'],
  );
  return html`<section class="records">
    <h2>${pick('Period Log Records', 'मासिक धर्म इतिहास (Period History)')}</h2>
    <table>
      <thead><tr>${columns.map((column) => html`<th>${column}</th>`)}</tr></thead>
      ${history.map((entry) => periodRows(entry, withNotes, pick))}
    </table>
  </section>`;
}

function frequencies(heading: string, stats: SymptomStat[], pick: PickText) {
  return figureList(
    heading,
    stats
      .slice(0, LISTED_SYMPTOMS)
      .map(({ name, nameHi, count, percentageOfLogs }) => [
        pick(name, nameHi),
        `${count} ${pick('times', 'बार')} (${percentageOfLogs}%)`,
      ]),
  );
}

function dailyAverages(health: HealthMetrics, options: PDFExportOptions, pick: PickText) {
  const { averageWaterLiters: litres, averageSleepHours: hours } = health;
  const lines: [string, string][] = [];
  if (options.includeWater && litres) lines.push([pick('Water', 'पानी'), `${litres} ${pick('L', 'लीटर')}`]);
  if (options.includeSleep && hours) lines.push([pick('Sleep', 'नींद'), `${hours} ${pick('hours', 'घंटे')}`]);
  return figureList(pick('Daily Averages', 'दैनिक औसत'), lines);
}

function disclaimer(pick: PickText): Markup {
  const text = pick(
    'This report is a data summary derived exclusively from user-entered logs in Miravel Care. It is intended for tracking and discussion with certified medical professionals. It does not provide medical diagnoses or treatment prescriptions.',
    'यह रिपोर्ट मिरावेल केयर ऐप में उपयोगकर्ता द्वारा दर्ज की गई प्रविष्टियों पर आधारित एक सारांश है। यह कोई नैदानिक निदान, चिकित्सा परामर्श या उपचार निर्धारण नहीं है।',
  );
  return html`<footer><b>${pick('Medical Disclaimer:', 'चिकित्सकीय अस्वीकरण:')}</b> ${text}</footer>`;
}

/** The page from which the PDF is printed. */
export function generatePDFHTML(report: CycleReport, options: PDFExportOptions = {}): string {
  const pick: PickText = (en, hi) => (options.language === 'hi' ? hi : en);
  const { includeDoctorSummary, includePeriodHistory, includeSymptomsAndMoods, includeNotes = false } = options;

  return html`<!DOCTYPE html>
<html lang="${pick('en', 'hi')}">
<head>
  <meta charset="UTF-8">
  <title>Miravel Care Health Report</title>
  ${PDF_STYLE}
</head>
<body>
  ${header(report, pick)}
  ${keyFigures(report, pick)}
  ${includeDoctorSummary !== false && clinicalOverview(report, pick)}
  ${includePeriodHistory !== false && periodRecords(report.periodHistory, includeNotes, pick)}
  ${includeSymptomsAndMoods !== false && frequencies(pick('Reported Symptoms Frequency', 'लक्षण व शारीरिक पैटर्न'), report.symptoms, pick)}
  ${includeSymptomsAndMoods && frequencies(pick('Reported Moods', 'दर्ज मनोदशा'), report.moods, pick)}
  ${dailyAverages(report.healthMetrics, options, pick)}
  ${disclaimer(pick)}
</body>
</html>`.source;
}
