namespace Gloamcraft.Protocol;

public static class SimpleStatusUtil
{
    public static bool IsSuccess(this IStatusAnswer answer) => answer.status.IsSuccess();

    public static bool IsSuccess(this SimpleStatus status) => status == SimpleStatus.Success;
}
