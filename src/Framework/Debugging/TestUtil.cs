namespace Gloamcraft.Framework;

public static class TestUtil
{
    /// <summary>For runs that must go on: a failure is only logged. Only identity counts.</summary>
    public static class Assert
    {
        public static void Equal(object? obj, object? reference, string? message = null)
        {
            if (!ReferenceEquals(obj, reference))
                Fail(message, $"Assert (equal) failed, got {obj}, expected {reference}");
        }

        public static void NotEqual(object? obj, object? reference, string? message = null)
        {
            if (ReferenceEquals(obj, reference))
                Fail(message, $"Assert (not equal) failed, got {obj}");
        }

        private static void Fail(string? message, string failure) =>
            EngineLog.Error(message == null ? failure : $"{message} {failure}");
    }
}
