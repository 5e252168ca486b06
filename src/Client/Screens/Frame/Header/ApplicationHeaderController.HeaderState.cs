/*
 * Holds the flags and title that ApplyHeaderState writes to the header's components and Snapshot
 * reads back from them. Push also returns its snapshot as the ticket that Pop finds by reference,
 * so two pushes of equal layouts stay distinct only while this class has no value equality.
 */
namespace Gloamcraft.Client;

public sealed partial class ApplicationHeaderController
{
    /// <summary>A layout of the header. In a new layout everything is hidden.</summary>
    public sealed class HeaderState
    {
        public bool CurrencyHolderVisible;
        public bool CurrencyHolderEnabled;
        public bool LevelGroupVisible;
        public bool LevelGroupEnabled;
        public bool UsernameHolderVisible;
        public bool UsernameHolderEnabled;
        public bool SettingsVisible;
        public bool SettingsEnabled;
        /// <summary>
        /// ApplyHeaderState combines this with IsPastTutorial, so the rating stays hidden during
        /// the tutorial even if this is true.
        /// </summary>
        public bool RatingGroupVisible;
        public bool RatingGroupEnabled;
        public bool UsernameVisible;
        public bool UsernameEnabled;
        /// <summary>
        /// Snapshot stores true only if the part is both visible and enabled, and applying the flag
        /// sets both.
        /// </summary>
        public bool BackButtonVisibleAndEnabled;
        public bool LevelAndXpBarVisibleAndEnabled;
        public bool GoldGroupVisibleAndEnabled;
        public bool GemsGroupVisibleAndEnabled;
        public bool TitleLabelVisible;
        public string TitleLabelString = "";

        /// <summary>The layout of the main screen, which shows everything except the title and the back button.</summary>
        public static HeaderState Whole() => new()
        {
            CurrencyHolderVisible = true,
            CurrencyHolderEnabled = true,
            LevelGroupVisible = true,
            LevelGroupEnabled = true,
            UsernameHolderVisible = true,
            UsernameHolderEnabled = true,
            SettingsVisible = true,
            SettingsEnabled = true,
            RatingGroupVisible = true,
            RatingGroupEnabled = true,
            UsernameVisible = true,
            UsernameEnabled = true,
            LevelAndXpBarVisibleAndEnabled = true,
            GoldGroupVisibleAndEnabled = true,
            GemsGroupVisibleAndEnabled = true,
        };
    }
}
