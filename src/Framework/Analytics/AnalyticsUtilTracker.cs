namespace Gloamcraft.Framework;

/// <summary>The framework's events: life cycle, scenes, popups, login steps, payments, errors.</summary>
public abstract partial class AnalyticsUtilTracker : VorhaleAnalyticsTrackerBase;
